import { run, transaction } from '../backend/database.ts'

/**
 * Fills an empty database with so many people, each with a hundred plants and posts. Everybody shows his things and is
 * followed by ten others; plants and posts have photos, care, likes and comments.
 */
export function addCrowd(people: number): void {
  transaction(() => {
    run(`INSERT INTO users (id, username, is_public, created_at)
      SELECT value, 'Grower ' || value, 1, unixepoch() - 400 * 86400 FROM ${numbers(people)}`)
    run(`INSERT INTO follows (user_id, follower_id, created_at)
      SELECT users.id, (users.id + value) % ${people} + 1, unixepoch() - value * 86400 FROM users, ${numbers(10)}`)
    run(`INSERT INTO plants (id, user_id, name, variety, note, price_purchase, created_at)
      SELECT value, value % ${people} + 1, 'Genus' || (value / ${people} % 50) || ' species', 'Thai Constellation',
        'Likes a bright place', 20, unixepoch() - value * ${year} / ${people * 100}
      FROM ${numbers(people * 100)}`)
    run(`INSERT INTO posts (id, user_id, text_content, post_type, created_at, updated_at)
      SELECT id, user_id, 'A new leaf of ' || name, 'showcase', created_at, created_at FROM plants`)
    for (const [kind, things] of [
      ['plant', 'plants'],
      ['post', 'posts'],
    ]) {
      run(`INSERT INTO photos (${kind}_id, picture, width, height, created_at)
        SELECT id, lower(hex(randomblob(16))), 1080, 1920, created_at FROM ${things}, ${numbers(2)}`)
      run(`INSERT INTO comments (${kind}_id, user_id, text_content, created_at)
        SELECT id, (id + value) % ${people} + 1, 'How lovely', created_at FROM ${things}, ${numbers(2)}`)
      run(`INSERT INTO ${kind}_likes (${kind}_id, user_id, created_at)
        SELECT id, (id + value) % ${people} + 1, created_at FROM ${things}, ${numbers(2)}`)
    }
    run(`INSERT INTO post_plants (post_id, plant_id, position) SELECT id, id, 0 FROM plants`)
    run(`INSERT INTO schedules (plant_id, kind, frequency, how_often, type, recent)
      SELECT id, kind, 7, 3, 'each', created_at
      FROM plants, (SELECT 'watering' AS kind UNION SELECT 'spraying')`)
    run(`INSERT INTO care_log (plant_id, action, done_at)
      SELECT id, 'watering', created_at - value * 86400 FROM plants, ${numbers(4)}`)
  })
}

const year = 365 * 86_400

/** The rows 1 to the last one, as a table with the column "value". */
const numbers = (last: number) =>
  `(WITH RECURSIVE numbers (value) AS (SELECT 1 UNION ALL SELECT value + 1 FROM numbers WHERE value < ${last})
    SELECT value FROM numbers)`
