/*
 * Checks that a stored card order is completed and cleaned of strangers, and that an exchange
 * touches two places only.
 */
import { expect, test } from 'vitest'
import { cardOrder, exchange, statCardTypes } from './cardOrder.ts'

// The missing cards follow in the order of statCardTypes.
test.each([
  ['nothing', undefined, statCardTypes],
  [
    'a name twice and one that is unknown',
    ['followers', 'followers', 'level', 'plants'],
    ['followers', 'plants', 'photoProgress', 'wishes', 'variegated', 'collectionValue', 'wishlistedUsers'],
  ],
])('%s stored gives every card once', (_, stored, order) => expect(cardOrder(stored)).toEqual(order))

test('two cards change places, and the others stay', () => {
  expect(exchange(['a', 'b', 'c', 'd'], 3, 1)).toEqual(['a', 'd', 'c', 'b'])
})
