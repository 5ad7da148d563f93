export const statCardTypes = [
  'photoProgress',
  'wishes',
  'plants',
  'variegated',
  'collectionValue',
  'followers',
  'wishlistedUsers',
] as const
export type StatCardType = (typeof statCardTypes)[number]

/** Every card once, as they were put: what was stored may be of an older version. */
export function cardOrder(stored: readonly string[] = []): StatCardType[] {
  const known = stored.filter((name): name is StatCardType => statCardTypes.includes(name as StatCardType))
  return [...new Set([...known, ...statCardTypes])]
}

/** With two of them in each other's place. */
export const exchange = <T>(items: readonly T[], from: number, to: number): T[] =>
  items.with(from, items[to]!).with(to, items[from]!)
