import type { CDPSession, Page } from 'playwright-core';

const MAX_TEXTURE_IMAGE_UNITS = 0x8872;

/** Node types in a heap snapshot that belong to the browser, not to the game's objects. */
const BROWSER_NODE_TYPES = new Set(['code', 'native', 'synthetic', 'hidden', 'object shape']);

type FieldIndexes = [type: number, size: number, edges: number];

interface Snapshot {
  readonly snapshot: {
    readonly meta: { readonly node_fields: readonly string[]; readonly node_types: readonly (readonly string[])[] };
  };
  /** Flat list of all nodes: for each node, one number for each of the `node_fields`. */
  readonly nodes: readonly number[];
}

/** Size of a pointer to an object in bytes, in the Chromium that runs the benchmark. */
const REFERENCE_BYTES = 4;

/** Measures the CPU time, draw calls and memory of a browser page. */
export class Instruments {
  private constructor(
    private readonly page: Page,
    private readonly devtools: CDPSession,
  ) {}

  /** Prepares a page for measurements. Call this before `goto`: otherwise, draw calls aren't counted. */
  static async attach(page: Page): Promise<Instruments> {
    const devtools = await page.context().newCDPSession(page);
    await devtools.send('Performance.enable', { timeDomain: 'threadTicks' });
    await page.addInitScript(countDrawCalls, MAX_TEXTURE_IMAGE_UNITS);
    return new Instruments(page, devtools);
  }

  /**
   * CPU time of the page's main thread in milliseconds, since the page began to load. `Task` counts all work, `Script`
   * only JavaScript.
   */
  async time(kind: 'Task' | 'Script'): Promise<number> {
    const { metrics } = await this.devtools.send('Performance.getMetrics');
    return 1000 * (metrics.find(({ name }) => name === `${kind}Duration`)?.value ?? Number.NaN);
  }

  scriptTimeOf = (work: () => Promise<unknown>): Promise<number> => this.timeOf('Script', work);

  async timeOf(kind: 'Task' | 'Script', work: () => Promise<unknown>): Promise<number> {
    const start = await this.time(kind);
    await work();
    return (await this.time(kind)) - start;
  }

  async drawCallsOf(work: () => Promise<unknown>): Promise<number> {
    const start = await this.drawCalls();
    await work();
    return (await this.drawCalls()) - start;
  }

  async frames(count: number): Promise<void> {
    await this.page.evaluate(async (count) => {
      for (let i = 0; i < count; i++) await new Promise(requestAnimationFrame);
    }, count);
  }

  /** Returns the average JavaScript time in milliseconds and draw calls per frame, measured over `count` frames. */
  async frame(count: number): Promise<{ script: number; drawCalls: number }> {
    let script = 0;
    const drawCalls = await this.drawCallsOf(async () => {
      script = await this.scriptTimeOf(() => this.frames(count));
    });
    return { script: script / count, drawCalls: drawCalls / count };
  }

  /**
   * Size of the game's objects in bytes. Leaves out compiled code, which grows with time regardless of what the game
   * does.
   */
  async heap(): Promise<number> {
    const { devtools } = this;
    const chunks: string[] = [];
    const take = ({ chunk }: { chunk: string }): void => void chunks.push(chunk);
    devtools.on('HeapProfiler.addHeapSnapshotChunk', take);
    await devtools.send('HeapProfiler.takeHeapSnapshot');
    devtools.off('HeapProfiler.addHeapSnapshotChunk', take);
    const { snapshot, nodes } = JSON.parse(chunks.join('')) as Snapshot;
    const { node_fields: fields, node_types: types } = snapshot.meta;
    const [type, size, edges] = ['type', 'self_size', 'edge_count'].map((field) =>
      fields.indexOf(field),
    ) as FieldIndexes;
    let sum = 0;
    for (let node = 0; node < nodes.length; node += fields.length) {
      const kind = types[type]![nodes[node + type]!]!;
      // Count an array's references instead of its allocated size. PixiJS keeps sparse arrays, whose allocated size
      // varies by 30 KB even with the same entries.
      if (kind === 'array') sum += REFERENCE_BYTES * nodes[node + edges]!;
      else if (!BROWSER_NODE_TYPES.has(kind)) sum += nodes[node + size]!;
    }
    return sum;
  }

  private drawCalls(): Promise<number> {
    return this.page.evaluate(() => window.drawCalls);
  }
}

declare global {
  interface Window {
    drawCalls: number;
  }
}

/**
 * Counts draw calls in `window.drawCalls`. Also makes every machine report 16 texture units, as phones do, since the
 * number of draw calls depends on them. Runs in the page before its own scripts.
 */
function countDrawCalls(textureUnits: number): void {
  window.drawCalls = 0;
  for (const { prototype } of [WebGLRenderingContext, WebGL2RenderingContext]) {
    const methods = prototype as unknown as Record<string, (...args: unknown[]) => unknown>;
    for (const name of ['drawArrays', 'drawElements', 'drawArraysInstanced', 'drawElementsInstanced']) {
      const draw = methods[name];
      if (!draw) continue;
      methods[name] = function (...args) {
        window.drawCalls++;
        return draw.apply(this, args);
      };
    }
    const read = methods.getParameter!;
    methods.getParameter = function (name) {
      return name === textureUnits ? 16 : read.call(this, name);
    };
  }
}
