/** Length of a text for comparison with length limits: a Latin letter counts as 1, a Chinese character as 2. */
export function weightedLength(text: string): number {
  let weight = 0;
  for (let i = 0; i < text.length; i++) weight += text.charCodeAt(i) <= 128 ? 1 : 2;
  return weight;
}

/** Checks the length, from `least` to `most`. A Latin letter counts as 1, a Chinese character as 2. */
export const isTextLengthValid = (text: string, least: number, most: number): boolean =>
  weightedLength(text) >= least && weightedLength(text) <= most;

/** Shortens a text that has more than `most` characters, and appends "...". Chinese characters count as 1. */
export function restrict(text: string, most: number): string {
  const letters = [...text];
  return letters.length > most ? `${letters.slice(0, most).join('')}...` : text;
}

/** Cuts a text to a maximum length, measured by `weightedLength`. Never splits a character. */
export function truncateText(text: string, most: number): string {
  let end = 0;
  let left = most;
  for (const letter of text) {
    left -= weightedLength(letter);
    if (left < 0) break;
    end += letter.length;
  }
  return text.slice(0, end);
}
