import { expect, it } from 'vitest';
import { joinTexts } from '#framework/joinTexts';
import { addTexts } from '#framework/Language';
import { featureTexts } from '#ui/featureTexts';
import { texts } from '#ui/texts';
import { pathsBelow, readText } from '../tools/lib/files';
import { ROWS_FILE, TEXTS_FILE } from '../tools/lib/kinds';

it('merges text groups that are split over several files', () => {
  const all = joinTexts(texts, featureTexts);
  expect([all.cancel, all.LanguageEmail.isDelAllMail.length > 0]).toEqual(['取消', true]);
  const whole = joinTexts({ a: 'x', group: { b: 'y' } }, { a: 'x', group: { c: 'z' } });
  expect(whole).toEqual({ a: 'x', group: { b: 'y', c: 'z' } });
});

it('rejects a key with different texts in two files', () => {
  expect(() => joinTexts({ group: { a: 'x' } }, { group: { a: 'y' } })).toThrow('group.a is worded in two ways');
});

it('keeps translated texts when more texts are added', () => {
  const known = { a: 'own', group: { b: 'own' } };
  addTexts({ a: 'x', c: 'x', group: { b: 'x', d: 'x' } }, known);
  expect(known).toEqual({ a: 'own', c: 'x', group: { b: 'own', d: 'x' } });
});

const textFiles = [
  ...pathsBelow('src', ROWS_FILE),
  ...pathsBelow('src', TEXTS_FILE),
  ...pathsBelow('world/activities'),
];

/** Patterns for a quote or bracket whose partner is missing in the same line. */
const LONE_MARKS = ['“”', '「」', '《》', '（）'].map(
  ([open, close]) => `${open}(?![^${open}${close}\\n]*${close})|(?<!${open}[^${open}${close}\\n]*)${close}`,
);

it.each([
  // Labels may end with a half-width colon: the code adds a number after it.
  ['half-width punctuation', String.raw`\p{Script=Han}[”」》）]?(?:[,.?!]|:(?!'))`],
  ['two punctuation marks in place of one', '[，。、；：]{2}|[，、；：][？！]'],
  ['quotes or brackets without a partner', LONE_MARKS.join('|')],
])('contains no %s in Chinese texts', (_, fault) => {
  const pattern = new RegExp(`.{0,9}(?:${fault})`, 'gu');
  const found = textFiles.flatMap((file) => (readText(file).match(pattern) ?? []).map((text) => `${file}: ${text}`));
  expect(textFiles.length).toBeGreaterThan(100);
  expect(found).toEqual([]);
});
