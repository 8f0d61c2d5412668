import { expect, it } from 'vitest';
import { joinTexts } from '#framework/joinTexts';
import { addTexts } from '#framework/Language';
import { featureTexts } from '#ui/featureTexts';
import { texts } from '#ui/texts';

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
