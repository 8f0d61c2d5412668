import { escapeText, Markup, type TextLike } from '#engine/text/markup';
import type { HtmlBox } from '#engine/ui/HtmlBox';

const LETTER = /<[^>]*>|&\w+;|&#\w+;|[\s\S]/gu;
const LETTER_MS = 40;

/** Shows a text letter by letter. Returns a function that shows the whole text at once. */
export function typeWriter(box: HtmlBox, text: TextLike, done?: () => void, delay = LETTER_MS): () => void {
  const { source } = escapeText(text);
  const ends = letterEnds(source);
  let written = 0;
  const show = (): void => {
    const end = ends[written - 1] ?? 0;
    const hidden = source.slice(end).replace(/<(?!br)[^>]*>/g, '');
    box.html = Markup.ours(`${source.slice(0, end)}<font color='#00000000'>${hidden}</font>`);
  };
  const finish = (): void => {
    box.clearTimer(step);
    if (box.destroyed) return;
    box.html = Markup.ours(source);
    done?.();
  };
  const step = (): void => {
    written++;
    if (written < ends.length) show();
    else finish();
  };
  show();
  box.timerLoop(delay, step);
  return finish;
}

/**
 * Positions after each visible letter of a text with markup. Skips tags, and counts an entity such as "&nbsp;" as one
 * letter.
 */
const letterEnds = (source: string): number[] =>
  [...source.matchAll(LETTER)].flatMap(({ 0: letter, index }) =>
    letter.length > 1 && letter.startsWith('<') ? [] : [index + letter.length],
  );
