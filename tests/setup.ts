import { configure } from 'mobx'
import { beforeEach, vi } from 'vitest'
import { build } from '../services/build.ts'

configure({ enforceActions: 'never' })

// Tests answer for the backend themselves, in place of "fetch".
build.globalApiBaseUrl = build.regionalApiBaseUrl = 'https://one.test/'

beforeEach(() => void vi.spyOn(console, 'log').mockImplementation(() => {}))
