import type { Node } from '#engine/Node';
import { stage } from '#engine/Stage';
import type { PageArea } from './NativeRuntime';

/** Delay in milliseconds before the page appears, so that the view around it can open first. */
const DELAY = 100;
const ALLOWED = 'allow-scripts allow-forms allow-popups allow-downloads';

export interface EmbeddedPage {
  /** Shows or hides the page. Hide it while other views are open, because it would cover them. */
  show(on: boolean): void;
  remove(): void;
}

/** Shows a web page above a part of the game. The page can't access the game or navigate away from it. */
export function embedPage(address: string, area: Node): EmbeddedPage {
  const url = webAddress(address);
  if (!url || !canvasOf()) return { show() {}, remove() {} };
  const { nativeRuntime } = globalThis;
  if (nativeRuntime) {
    let isShown = false;
    const show = (on: boolean): void => {
      if (on && !isShown) nativeRuntime.setExternalLink(url.href, placeOf(area), false);
      if (!on && isShown) nativeRuntime.closeExternalLink();
      isShown = on;
    };
    show(true);
    return { show, remove: () => show(false) };
  }
  const frame = document.createElement('iframe');
  frame.id = 'iframe';
  frame.referrerPolicy = 'no-referrer';
  // Isolate pages from the game's own origin: with `allow-same-origin`, they could remove their sandbox.
  frame.setAttribute('sandbox', url.origin === location.origin ? ALLOWED : `${ALLOWED} allow-same-origin`);
  Object.assign(frame.style, { position: 'absolute', zIndex: '100', border: '0px' });
  const lay = (): void => {
    const { left, top, width, height } = placeOf(area);
    Object.assign(frame.style, {
      left: `${left}px`,
      top: `${top}px`,
      width: `${width}px`,
      height: `${height}px`,
    });
  };
  lay();
  // Move the page with the game when a keyboard opens.
  stage.on('stageresize', frame, lay);
  frame.src = url.href;
  const waiting = setTimeout(() => document.body.append(frame), DELAY);
  return {
    show(on) {
      frame.style.visibility = on ? 'visible' : 'hidden';
    },
    remove() {
      clearTimeout(waiting);
      stage.offAllCaller(frame);
      frame.remove();
    },
  };
}

const canvasOf = (): Element | null => globalThis.document?.querySelector?.('canvas') ?? null;

function placeOf(area: Node): PageArea {
  const canvas = canvasOf()!.getBoundingClientRect();
  const from = area.localToGlobal({ x: 0, y: 0 });
  const to = area.localToGlobal({ x: area.width, y: area.height });
  const scale = { x: canvas.width / stage.width, y: canvas.height / stage.height };
  return {
    left: canvas.left + from.x * scale.x,
    top: canvas.top + from.y * scale.y,
    width: (to.x - from.x) * scale.x,
    height: (to.y - from.y) * scale.y,
  };
}

function webAddress(address: string): URL | null {
  try {
    const url = new URL(address);
    return /^https?:$/.test(url.protocol) ? url : null;
  } catch {
    return null;
  }
}

/** Opens a web page: above the game in a native shell, else in a new tab that can't access the game. */
export function openWebPage(address: string): void {
  const { nativeRuntime } = globalThis;
  if (nativeRuntime) nativeRuntime.setExternalLink(address);
  else globalThis.open?.(address, '_blank', 'noopener');
}

/** Opens an address that an operator has entered. Returns false if it's no valid web address. */
export function tryOpenWebPage(address: string): boolean {
  const url = webAddress(address);
  if (url) openWebPage(url.href);
  return url !== null;
}
