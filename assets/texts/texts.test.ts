import { expect, it } from 'vitest';
import { texts } from '#ui/texts';
import { joinTexts } from './join';

it('joins the texts of all files, and groups that are spread over several', () => {
  expect([texts.cancel, texts.LanguageEmail.isDelAllMail.length > 0]).toEqual(['取消', true]);
  const whole = joinTexts({ a: 'x', group: { b: 'y' } }, { a: 'x', group: { c: 'z' } });
  expect(whole).toEqual({ a: 'x', group: { b: 'y', c: 'z' } });
});

it('refuses a key that two files word differently', () => {
  expect(() => joinTexts({ group: { a: 'x' } }, { group: { a: 'y' } })).toThrow('group.a is worded in two ways');
});
