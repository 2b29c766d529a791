/*
 * Configures Playwright for the journeys, whose three projects share the phone's settings and
 * differ in the files they match.
 */
import { availableParallelism } from 'node:os'
import { defineConfig } from '@playwright/test'
import { launchOptions, phone } from './journeys/harness/phone'

/**
 * WORKERS sets the number of workers. Unset, 0 or not a number, it is falsy after Number() and
 * gives way to the available parallelism.
 */
export default defineConfig({
  testDir: 'journeys',
  fullyParallel: true,
  forbidOnly: !!process.env.CI,
  // A journey that passes only at its second try is listed as flaky.
  retries: 1,
  workers: Number(process.env.WORKERS) || availableParallelism(),
  timeout: 60_000,
  expect: { timeout: 10_000 },
  reporter: [['dot'], ['json', { outputFile: '.cache/journeys.json' }]],
  use: { ...phone, launchOptions: launchOptions(), actionTimeout: 10_000, screenshot: 'only-on-failure' },
  projects: [
    { name: 'journeys', testMatch: '*.test.ts' },
    { name: 'tour', testMatch: 'harness/tour.ts' },
    { name: 'faults', testMatch: 'harness/faultTour.ts' },
  ],
})
