import { clock } from '#engine/Clock';
import { fonts } from '#engine/load/fonts';
import { loader } from '#engine/load/Loader';
import type { Node, XY } from '#engine/Node';
import { stage } from '#engine/Stage';
import { parseMarkup } from '#engine/text/markup';
import { HtmlBox } from '#engine/ui/HtmlBox';
import { ENetStatus, SocketMgr } from '#framework/net/SocketMgr';
import { ViewMgr } from '#framework/view/ViewMgr';
import { platformHooks } from '#platform/hooks';
import { OffLineUtils } from '#platform/notice/OffLineUtils';
import { CmdCode } from '#protocol/codes';
import type { BcCode, ReqCode } from '#protocol/pairs';
import { NoticeRollViewUI } from '#ui/platform/notice/NoticeRollView';
import { countObjects, type ObjectCounts } from './countObjects';
import { answerAsServer, interceptSocket, type ServerBody } from './serverLine';
import { type DrawnNode, toDrawnNode } from './toDrawnNode';
import { allViewNames, openView } from './views';

const FRAME_MS = 1000 / 60;
/**
 * Limits for waiting. The driver gives up only after both: a busy machine renders few frames in 5 seconds, and a fast
 * one renders 600 frames before a slow server responds.
 */
const MAX_WAIT_FRAMES = 600;
const MAX_WAIT_MS = 5000;
const MAX_SLIDE_FRAMES = 60;
/**
 * Maximum game time in milliseconds that is skipped before the driver waits for responses. Must stay well below the
 * timeout of requests.
 */
const MAX_SKIP_MS = 4000;

/** Plays the game for tests and tools. "list/2/btnBuy" is the control `btnBuy` in the third cell of `list`. */
export class Driver {
  /**
   * `nextFrame` resolves after the next frame. `pace` speeds up the game's clock while the driver waits, except for
   * network timeouts.
   */
  constructor(
    readonly nextFrame: () => Promise<unknown>,
    readonly draw: () => void = () => {},
    private readonly pace = 1,
  ) {
    interceptSocket();
  }

  /** Names of the open views, the bottom one first. */
  views(): string[] {
    return ViewMgr.it.getNameList().split(',').filter(Boolean);
  }

  async open(view: string, args?: unknown): Promise<void> {
    await openView(view, args);
    await this.nextFrame();
  }

  async closeView(view: string): Promise<void> {
    ViewMgr.it.popByName(view);
    await this.until(() => !this.views().includes(view));
  }

  /** Taps a control. Repeats the tap if something covered the control before the finger was lifted. */
  async tap(name: string): Promise<void> {
    for (let isTapped = false; !isTapped; ) {
      const at = await this.waitUntilStill(name);
      const node = find(name)!;
      await this.press(at, [], () => {
        isTapped = node.contains(stage.nodeAt(at.x, at.y));
      });
    }
  }

  /** Drags the finger from a control by `x` and `y` stage pixels. */
  async scroll(name: string, x: number, y: number): Promise<void> {
    const start = await this.waitUntilTappable(name);
    const steps = Array.from({ length: 10 }, (_, i) => ({
      x: start.x + (x * (i + 1)) / 10,
      y: start.y + (y * (i + 1)) / 10,
    }));
    await this.press(start, steps);
  }

  async type(name: string, text: string): Promise<void> {
    const input = await this.waitForControl(name);
    if (!('text' in input)) throw new Error(`"${name}" has no text that can be changed.`);
    input.text = text;
  }

  /** Returns all visible texts of a control, one per line. */
  async text(name: string): Promise<string> {
    return textsOf(await this.waitForControl(name)).join('\n');
  }

  /** Returns the path of the picture that a control shows. */
  async skin(name: string): Promise<string> {
    const picture = await this.waitForControl(name);
    if (!('skin' in picture)) throw new Error(`"${name}" is not a picture.`);
    return String(picture.skin);
  }

  /** Simulates a server message: a broadcast at once, or the response to the next request with this code. */
  answer<C extends ReqCode | BcCode>(code: C, body: ServerBody<C>): void {
    answerAsServer(code, body);
  }

  /** Reloads data from the server by repeating the login request with this code. */
  async askAgain(code: ReqCode): Promise<void> {
    await platformHooks
      .loginRequests()
      .find(({ name }) => name === String(code))!
      .send();
  }

  /** Waits until `holds` returns true. Throws if that takes too long. */
  async until(holds: () => boolean): Promise<void> {
    await this.poll(() => (holds() ? {} : `Timed out waiting for: ${holds}. Open views: ${this.views()}`));
  }

  /** Waits until a view is open on top of all others. */
  async sees(view: string): Promise<void> {
    await this.poll(() =>
      this.views().at(-1) === view ? {} : `Timed out waiting for the view ${view} on top. Open views: ${this.views()}`,
    );
  }

  /**
   * Skips game time. Waits for pending responses in between, since the client would otherwise consider the connection
   * lost.
   */
  async advance(ms: number): Promise<void> {
    let left = ms;
    for (; left > MAX_SKIP_MS; left -= MAX_SKIP_MS) {
      skipTime(MAX_SKIP_MS);
      await waitForMessages();
    }
    skipTime(left);
    await this.nextFrame();
  }

  /** Waits until messages, views, pictures and fonts have arrived and short opening animations have ended. */
  async settle(): Promise<void> {
    for (let i = 0; i < 3; i++) {
      await waitForMessages();
      await ViewMgr.it.idle();
      await loader.idle();
      await fonts.idle();
      await this.advance(200);
    }
  }

  counts(): ObjectCounts {
    return countObjects();
  }

  textureMB(): number {
    return loader.gpuBytes / 1e6;
  }

  allViews(): string[] {
    return allViewNames();
  }

  drawn(view: string): DrawnNode | null {
    const open = ViewMgr.it.getMediator(view);
    return open && toDrawnNode(open.view);
  }

  /** Position where a control can be tapped, as fractions of the stage's size. Shifted by `x` and `y` stage pixels. */
  async place(name: string, x = 0, y = 0): Promise<XY> {
    const at = await this.waitUntilStill(name);
    return { x: (at.x + x) / stage.width, y: (at.y + y) / stage.height };
  }

  /** Whether all popups that follow the login have been shown. */
  isGreeted(): boolean {
    return OffLineUtils.isOver;
  }

  /**
   * Waits until a control stops moving, and returns its position. Gives up after `MAX_SLIDE_FRAMES`, because some
   * controls never stop.
   */
  private async waitUntilStill(name: string): Promise<XY> {
    let at = await this.waitUntilTappable(name);
    for (let frame = 0, before: XY | null = null; frame < MAX_SLIDE_FRAMES; frame++) {
      if (before?.x === at.x && before.y === at.y) break;
      before = at;
      await this.nextFrame();
      at = await this.waitUntilTappable(name);
    }
    return at;
  }

  /** Waits until a control can be tapped, and returns its position on the stage. */
  private waitUntilTappable(name: string): Promise<XY> {
    return this.poll(() => {
      const node = find(name);
      if (!node) return `"${name}" is not on the screen.`;
      const at = node.localToGlobal(tapPosition(node));
      const hit = stage.nodeAt(at.x, at.y);
      return node.contains(hit)
        ? at
        : `"${name}" can't be tapped: "${nameOf(hit)}" covers it. Open views: ${this.views()}`;
    });
  }

  private waitForControl(name: string): Promise<Node> {
    return this.poll(() => find(name) ?? `"${name}" is not on the screen.`);
  }

  private async poll<T extends object>(look: () => T | string): Promise<T> {
    const start = performance.now();
    try {
      for (let frame = 0; ; frame++) {
        const found = look();
        if (typeof found !== 'string') return found;
        if (frame >= MAX_WAIT_FRAMES && performance.now() - start > MAX_WAIT_MS) throw new Error(found);
        clock.scale = this.pace;
        await this.nextFrame();
      }
    } finally {
      clock.scale = 1;
    }
  }

  private async press(start: XY, moves: readonly XY[], beforeUp = (): void => {}): Promise<void> {
    stage.pointer('down', start.x, start.y);
    for (const { x, y } of moves) {
      await this.nextFrame();
      stage.pointer('move', x, y);
    }
    await this.nextFrame();
    const end = moves.at(-1) ?? start;
    beforeUp();
    stage.pointer('up', end.x, end.y);
    await ViewMgr.it.idle();
    await this.nextFrame();
  }
}

function skipTime(ms: number): void {
  for (let left = ms; left > 0; left -= FRAME_MS) clock.step(Math.min(left, FRAME_MS));
}

/**
 * Resolves when all earlier messages have arrived. The server keeps their order, so the response to a heartbeat comes
 * last.
 */
async function waitForMessages(): Promise<void> {
  if (SocketMgr.it.netStatus === ENetStatus.Open) await SocketMgr.it.send(CmdCode.HeartBeat).catch(() => {});
}

const nameOf = (node: Node): string => node.$varName ?? (node.name || node.constructor.name);

const LINK_STEP = 8;

/** Position to tap, in the node's own coordinates: the first link of a text with links, otherwise the node's centre. */
function tapPosition(node: Node): XY {
  if (node instanceof HtmlBox) {
    for (let y = LINK_STEP; y < node.height; y += LINK_STEP) {
      for (let x = LINK_STEP; x < node.width; x += LINK_STEP) if (node.hits(x, y)) return { x: x + LINK_STEP, y };
    }
  }
  return { x: node.width / 2, y: node.height / 2 };
}

function find(path: string): Node | null {
  return path.split('/').reduce<Node | null>((at, step) => at && findIn(at, step), stage);
}

/**
 * Finds the topmost descendant with this name, or the list cell with this index. Ignores the scrolling notice, which
 * can cover the screen at any time.
 */
function findIn(node: Node, step: string): Node | null {
  if (/^\d+$/.test(step)) return cellOf(node, Number(step));
  for (const child of [...node.children].reverse()) {
    if (!child.visible || child instanceof NoticeRollViewUI) continue;
    const found = child.$varName === step || child.name === step ? child : findIn(child, step);
    if (found) return found;
  }
  return null;
}

function cellOf(node: Node, index: number): Node | null {
  return 'getCell' in node ? (node.getCell as (index: number) => Node | null)(index) : node.getChildAt(index);
}

const plainText = ({ html, textStyle }: HtmlBox): string =>
  parseMarkup(html.source, textStyle)
    .map((part) => ('text' in part ? part.text : ''))
    .join('');

function textsOf(node: Node): string[] {
  if (!node.visible) return [];
  if (node instanceof HtmlBox) return [plainText(node)].filter(Boolean);
  if ('text' in node && typeof node.text === 'string') return node.text ? [node.text] : [];
  return node.children.flatMap(textsOf);
}
