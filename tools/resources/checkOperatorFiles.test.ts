import { readFile } from 'node:fs/promises';
import { expect, it } from 'vitest';
import { findFileFault, isResourceUsed } from './checkOperatorFiles';

it.each([
  ['ui/kit/close.png', 'no picture', false],
  ['ui/kit/close.png', '<svg xmlns="http://www.w3.org/2000/svg" width="9" height="9"/>', false],
  ['fileconfig.json', '{"a": ', false],
  ['ref/ref0.json', '{"ItemRef": [{"refId": 1}]}', false],
  ['ref/ref0.json', '{"ItemRef": [2, "refId", "name", 1, "one"]}', true],
  ['sound/denglu.mp3', 'whatever', true],
])("decides whether the operator's file %s with the content %s is valid: %s", async (path, text, isFine) => {
  expect((await findFileFault(path, Buffer.from(text))) === undefined).toBe(isFine);
});

it("accepts an operator's picture if it is a valid PNG file", async () => {
  expect(await findFileFault('ui/kit/close.png', await readFile('public/icon.png'))).toBeUndefined();
});

it.each([
  ['bg/summer.jpg', true],
  ['kr/ui/commonClothingActivity/lake.jpg', true],
  ['ui/sevenHappy/summer.png', true],
  ['bg/summer.psd', false],
  ['notes/lake.jpg', false],
])("decides whether the operator's file %s is published: %s", async (path, isPublished) => {
  expect(await isResourceUsed(path)).toBe(isPublished);
});
