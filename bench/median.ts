/** The middle one of several runs, after one that only warms up. */
export async function median(runs: number, measure: () => number | Promise<number>): Promise<number> {
  await measure()
  const results: number[] = []
  for (let run = 0; run < runs; run++) results.push(await measure())
  return results.toSorted((a, b) => a - b)[Math.floor(runs / 2)]!
}
