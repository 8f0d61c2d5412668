import { RefLoader } from '#data/ref/RefLoader';
import { clock } from '#engine/Clock';
import type { Node } from '#engine/Node';
import { stage } from '#engine/Stage';
import { GameLog } from '#framework/log/loggers';
import { UnicodeUtil } from '#framework/util/UnicodeUtil';
import { vnLangRef } from './tables';

const ROWS = 30;
const ROW_HEIGHT = 30;
const PAUSE_FRAMES = 10;

/** Draws all Vietnamese texts over the screen, 30 at a time, and logs those with characters that aren't Vietnamese. */
export class VietnameseTextTest<T extends Node> {
  private static texts: Promise<readonly { readonly dictId: number; readonly vn: string }[]> | undefined;
  private readonly rows: readonly T[];
  private next = 0;

  constructor(
    make: () => T,
    private readonly show: (row: T, text: string) => void,
  ) {
    this.rows = Array.from({ length: ROWS }, (_, at) => stage.addChild(make()).pos(0, at * ROW_HEIGHT));
  }

  async start(): Promise<void> {
    VietnameseTextTest.texts ??= RefLoader.it.loadSingleRef(vnLangRef.name).then(() => RefLoader.it.gain(vnLangRef));
    const texts = await VietnameseTextTest.texts;
    clock.frameOnce(1, this, this.pass, [texts]);
  }

  private pass(texts: readonly { readonly dictId: number; readonly vn: string }[]): void {
    const first = texts[this.next];
    if (!first) {
      GameLog.info('text test: end');
      return;
    }
    GameLog.info('text test:', Date.now(), first.dictId);
    for (const [at, row] of this.rows.entries()) {
      const { dictId, vn } = texts[this.next + at] ?? { dictId: 0, vn: '' };
      stage.addChild(row);
      this.tryShow(row, vn);
      if (!UnicodeUtil.isVnLang(vn)) GameLog.error('not Vietnamese:', dictId, vn);
    }
    this.next += ROWS;
    clock.frameOnce(PAUSE_FRAMES, this, this.pass, [texts]);
  }

  private tryShow(row: T, text: string): void {
    try {
      this.show(row, text);
    } catch (error) {
      GameLog.error(text, error);
    }
  }

  end(): void {
    clock.clearAll(this);
    for (const row of this.rows) row.destroy();
  }
}
