import type { Node } from '#engine/Node';
import { stage } from '#engine/Stage';
import type { Place } from './NativeRuntime';

/** The window that holds it has opened by then. */
const DELAY = 100;
const ALLOWED = 'allow-scripts allow-forms allow-popups allow-downloads';

export interface EmbeddedPage {
  /** Nothing of the game can be seen above it: it has to make room. */
  show(on: boolean): void;
  remove(): void;
}

/**
 * Lays a page of the web over a part of the game. The page knows nothing of the game's own, and can't lead that
 * elsewhere.
 */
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
  // With its own origin a page of ours could free itself.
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
  // A keyboard may take its room from the page, and the game moves.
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

function placeOf(area: Node): Place {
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

/** A page of the web: over the game in a shell, else beside the game, which it can't reach. */
export function openPage(address: string): void {
  const { nativeRuntime } = globalThis;
  if (nativeRuntime) nativeRuntime.setExternalLink(address);
  else globalThis.open?.(address, '_blank', 'noopener');
}

/** The same for whatever an operator wrote. False for no address. */
export function visitPage(address: string): boolean {
  const url = webAddress(address);
  if (url) openPage(url.href);
  return url !== null;
}
