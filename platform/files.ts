import { objectStore } from './objectStore.ts'

const files = objectStore('files')

export async function writeFile(name: string, blob: Blob): Promise<void> {
  await files?.put(name, blob)
}

export async function readFile(name: string): Promise<Blob | undefined> {
  return (await files?.get(name)) as Blob | undefined
}

/** With what lies beside it. */
export async function deleteFile(name: string): Promise<void> {
  await files?.delete(name)
  await files?.delete(besideOf(name))
}

/** Keeps what belongs to a file, such as what it was made of: any value, also with other files in it. */
export async function writeBeside(name: string, value: unknown): Promise<void> {
  await files?.put(besideOf(name), value)
}

export async function readBeside(name: string): Promise<unknown> {
  return files?.get(besideOf(name))
}

const besideOf = (name: string) => `${name} beside`

export async function wipeFiles(): Promise<void> {
  await files?.clear()
}
