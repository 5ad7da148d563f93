import { objectStore } from './objectStore.ts'

const files = objectStore('files')

export async function writeFile(name: string, blob: Blob): Promise<void> {
  await files?.put(name, blob)
}

export async function readFile(name: string): Promise<Blob | undefined> {
  return (await files?.get(name)) as Blob | undefined
}

export async function deleteFile(name: string): Promise<void> {
  await files?.delete(name)
}

export async function wipeFiles(): Promise<void> {
  await files?.clear()
}
