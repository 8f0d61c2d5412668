/**
 * Performance limits, checked by `npm run bench`. Never raise a limit just to make a run pass. Limits in milliseconds
 * apply to the reference machine: see pace.ts.
 */
export const benchLimits = {
  start: { what: 'Processor time until the first screen is drawn and takes taps, in bare PixiJS pages', limit: 2.6 },
  scriptKB: { what: 'JavaScript before it, compressed, KB', limit: 241 },
  firstTapKB: { what: 'All that a newcomer loads up to her first tap, compressed, KB', limit: 450 },
  filmKB: { what: 'The same up to the film, KB', limit: 2115 },
  streetKB: { what: 'The same up to the street, without its music, KB', limit: 2470 },
  opening: { what: 'Opening a view, in times of the same drawn by hand', limit: 3.3 },
  arriving: { what: 'JavaScript of the first 60 frames in the city, ms', limit: 170 },
  activities: { what: 'Reading the list of all activities, ms', limit: 4 },
  idleFrame: { what: 'JavaScript of a frame, idle view, ms', limit: 1 },
  busyFrame: { what: 'JavaScript of a frame, busiest view, ms', limit: 3.3 },
  drawCalls: { what: 'Draw calls of a frame, half of the views', limit: 8 },
  manyDrawCalls: { what: 'Draw calls of a frame, 95 % of the views', limit: 12 },
  heapKB: { what: 'Heap after opening every view a third time, over the second, KB', limit: 200 },
  left: { what: 'Nodes, listeners, timers, tweens and textures that closed views leave', limit: 0 },
  pageMB: { what: 'Memory of the page on the street, beside the graphics card, MB', limit: 140 },
  textureMB: { what: 'Textures while a view is open, MB', limit: 88 },
} as const;

export type BenchResults = Record<keyof typeof benchLimits, number>;
