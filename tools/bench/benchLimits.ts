/** Limits for `npm run bench`: never raise one just to pass. Milliseconds apply to the reference machine (pace.ts). */
export const benchLimits = {
  start: { what: 'CPU time until the first screen, relative to a page with PixiJS alone', limit: 2.6 },
  scriptKB: { what: 'JavaScript loaded before the first screen, compressed, KB', limit: 241 },
  firstTapKB: { what: 'Download of a new player until the first tap, compressed, KB', limit: 450 },
  filmKB: { what: 'Download of a new player until the intro video, compressed, KB', limit: 2115 },
  streetKB: { what: 'Download of a new player until the street, without its music, compressed, KB', limit: 2470 },
  opening: { what: 'JavaScript time of opening the views, relative to drawing them with PixiJS alone', limit: 3.3 },
  arriving: { what: 'JavaScript time of the first 60 frames in the city, ms', limit: 170 },
  activities: { what: 'CPU time of processing the list of all activities, ms', limit: 4 },
  idleFrame: { what: 'JavaScript time per frame, idle city, ms', limit: 1 },
  busyFrame: { what: 'JavaScript time per frame, slowest view, ms', limit: 3.3 },
  drawCalls: { what: 'Draw calls per frame, median of all views', limit: 8 },
  manyDrawCalls: { what: 'Draw calls per frame, 95th percentile of all views', limit: 12 },
  heapKB: { what: 'Heap growth when every view is opened once more, KB', limit: 200 },
  left: { what: 'Leaked nodes, listeners, timers, tweens or textures after all views were closed', limit: 0 },
  pageMB: { what: 'Memory of the page in the city, without graphics memory, MB', limit: 140 },
  textureMB: { what: 'Texture memory while a view is open, maximum of all views, MB', limit: 88 },
} as const;

export type BenchResults = Record<keyof typeof benchLimits, number>;
