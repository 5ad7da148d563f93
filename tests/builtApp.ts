import { buildApp } from '../tools/build.ts'

/** The journeys go through the app as it is shipped. */
export default buildApp
