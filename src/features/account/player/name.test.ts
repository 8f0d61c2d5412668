import { expect, it } from 'vitest';
import { Language } from '#framework/Language';
import { playerNameError } from './view/ChangeNameView';

it.each([
  ['小棠', ''],
  ['ab c', ''],
  ['', Language.p535],
  ['花🌸店', Language.p965],
  ['abc', '名字太短或太长，最多7个汉字'],
  ['一二三四五六七八', '名字太短或太长，最多7个汉字'],
  ['小棠，你好', Language.p537],
])('returns the error text for the player name "%s": "%s"', (name, fault) =>
  expect(playerNameError(name, 4, 14)).toBe(fault),
);
