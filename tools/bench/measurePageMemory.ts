import type { Browser } from 'playwright-core';

interface TraceEvent {
  readonly args: { readonly dumps?: { readonly process_totals?: { readonly private_footprint_bytes?: string } } };
}

/** Measures the memory of the browser's largest page in MB, with decoded pictures, but without graphics memory. */
export async function measurePageMemory(browser: Browser): Promise<number> {
  const devtools = await browser.newBrowserCDPSession();
  const { processInfo } = await devtools.send('SystemInfo.getProcessInfo');
  const pages = new Set(processInfo.flatMap(({ type, id }) => (type === 'renderer' ? [id] : [])));
  const events: (TraceEvent & { readonly pid: number })[] = [];
  devtools.on('Tracing.dataCollected', ({ value }) => events.push(...(value as unknown as typeof events)));
  const isComplete = new Promise((resolve) => devtools.once('Tracing.tracingComplete', resolve));
  await devtools.send('Tracing.start', {
    traceConfig: { includedCategories: ['disabled-by-default-memory-infra'], excludedCategories: ['*'] },
  });
  // The option `deterministic` makes the browser collect garbage first.
  await devtools.send('Tracing.requestMemoryDump', { deterministic: true, levelOfDetail: 'light' });
  await devtools.send('Tracing.end');
  await isComplete;
  await devtools.detach();
  const sizes = events
    .filter(({ pid }) => pages.has(pid))
    .map(({ args }) => Number.parseInt(args.dumps?.process_totals?.private_footprint_bytes ?? '0', 16));
  return Math.max(...sizes) / 1e6;
}
