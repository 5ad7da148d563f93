/*
 * Checks which screen a push payload opens, with navigation mocked so that calls are recorded and
 * nothing is shown. A table pairs payloads with the first call of open, and a separate test covers
 * a care calendar that is open already.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { currentUser } from '../../services/currentUser.ts'
import { isOnTop, open } from '../../ui/navigation/navigation.ts'
import { routePushPayload } from './routePushPayload.ts'

vi.mock('../../ui/navigation/navigation.ts')

// The table reads calls[0], so calls of an earlier case must be gone. Id 7 is the one that the
// followers rows expect.
beforeEach(() => {
  vi.mocked(open).mockReset()
  currentUser.update({ pri_user_id: 7, is_shop: false })
})

const followers = ['/communityListUsers', { kind: 'followers', userId: 7 }]

// Where undefined is expected, open must not have been called, since calls[0] of an empty list is
// undefined.
test.each([
  [{ target_screen: 'post_detail', post_id: '4' }, ['/postDetail', { postId: 4 }]],
  [
    { target_screen: 'plant_detail', type: 'post_like', plant_id: '3', post_id: '4' },
    ['/postDetail', { postId: 4 }],
  ],
  [{ screen: 'plant_detail', plant_id: '3' }, ['/plant', { plantId: 3 }]],
  [{ target_screen: 'plant_detail', plant_id: '3 or more' }, undefined],
  [{ target_screen: 'post_detail', post_id: '' }, undefined],
  [{ target_screen: 'post_detail', type: 'care' }, ['/services']],
  [{ target_screen: 'notifications', action_type: 'follow' }, followers],
  [{ type: 'follow' }, followers],
  [{ category: 'notifications' }, ['/notifications']],
  [{ event_type: ' Watering ' }, ['/services']],
  [{ target_screen: 'moon' }, undefined],
] as const)('the push %j opens %j', (data, opened) => {
  routePushPayload(data)
  expect(vi.mocked(open).mock.calls[0]).toEqual(opened)
})

test('a reminder leaves the care calendar as it is when that is open', () => {
  vi.mocked(isOnTop).mockImplementation(route => route === '/services')
  routePushPayload({ type: 'care' })
  expect(open).not.toHaveBeenCalled()
})
