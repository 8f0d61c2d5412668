import type { CDPSession, Page } from 'playwright-core';

const MAX_TEXTURE_IMAGE_UNITS = 0x8872;

/** Of a heap snapshot: kinds of things that the browser holds for itself. */
const NOT_OURS = new Set(['code', 'native', 'synthetic', 'hidden', 'object shape']);

type Place = [type: number, size: number, edges: number];

interface Snapshot {
  readonly snapshot: {
    readonly meta: { readonly node_fields: readonly string[]; readonly node_types: readonly (readonly string[])[] };
  };
  /** All nodes in a row, each with a number for every field. */
  readonly nodes: readonly number[];
}

/** A reference, in the browsers that are measured. */
const REFERENCE = 4;

/** Reads what a page costs: processor time of its main thread, draw calls and memory. */
export class Instruments {
  private constructor(
    private readonly page: Page,
    private readonly devtools: CDPSession,
  ) {}

  /** To be called before the page opens its address. */
  static async attach(page: Page): Promise<Instruments> {
    const devtools = await page.context().newCDPSession(page);
    await devtools.send('Performance.enable', { timeDomain: 'threadTicks' });
    await page.addInitScript(countDrawCalls, MAX_TEXTURE_IMAGE_UNITS);
    return new Instruments(page, devtools);
  }

  /** Milliseconds since the navigation: all work, or JavaScript alone. */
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

  /** What a frame costs while nobody does anything. */
  async frame(count: number): Promise<{ script: number; drawCalls: number }> {
    let script = 0;
    const drawCalls = await this.drawCallsOf(async () => {
      script = await this.scriptTimeOf(() => this.frames(count));
    });
    return { script: script / count, drawCalls: drawCalls / count };
  }

  /** Bytes that the game's objects take. What the browser compiled for them grows with time, whatever the game does. */
  async heap(): Promise<number> {
    const { devtools } = this;
    const chunks: string[] = [];
    const take = ({ chunk }: { chunk: string }): void => void chunks.push(chunk);
    devtools.on('HeapProfiler.addHeapSnapshotChunk', take);
    await devtools.send('HeapProfiler.takeHeapSnapshot');
    devtools.off('HeapProfiler.addHeapSnapshotChunk', take);
    const { snapshot, nodes } = JSON.parse(chunks.join('')) as Snapshot;
    const { node_fields: fields, node_types: types } = snapshot.meta;
    const [type, size, edges] = ['type', 'self_size', 'edge_count'].map((field) => fields.indexOf(field)) as Place;
    let sum = 0;
    for (let node = 0; node < nodes.length; node += fields.length) {
      const kind = types[type]![nodes[node + type]!]!;
      // A table by number, as PixiJS keeps one for each batch, may take 30 KB or none for the same few entries.
      if (kind === 'array') sum += REFERENCE * nodes[node + edges]!;
      else if (!NOT_OURS.has(kind)) sum += nodes[node + size]!;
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

/** Runs in the page before its own scripts. Every machine then draws with the 16 texture units that phones have. */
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
