import { expect, it } from 'vitest';
import { MainCityIconCustomChecker } from '#features/town/mainCity/MainCityIconCustomChecker';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { driver } from '#tests/driver/headless';
import { closeRewardDialog, startTestGame } from '#tests/driver/play';
import { DIAMONDS, ownedCount } from '#world/kit/goods';
import { setStartLevel } from '#world/testing/past';
import { AnswerSheet } from './AnswerSheet';
import { QuestionActivity } from './QuestionActivity';
import { QuestionnaireProxy } from './QuestionnaireProxy';
import { QuestionnaireAnswerItem } from './view/item/QuestionnaireAnswerItem';

const { player } = await startTestGame((one) => setStartLevel(one, 30));
const { re } = QuestionnaireProxy;
const id = (): string => re.question!.activity.activityId;
const hasIcon = (): boolean => MainCityIconCustomChecker.isShowIcon({ refId: eOpenRefId.Questionnaire });

it('shows a follow-up question while the answer that leads to it is selected', () => {
  const form = re.question!;
  const sheet = new AnswerSheet(form);
  const asked = (): number[] => sheet.shown.map(({ refId }) => refId);
  const [first, several] = form.questions;
  const [dressing, , , other] = form.optionsOf(first!);
  expect(asked()).toEqual([1, 2, 3, 4]);
  sheet.tap(dressing!);
  expect(asked()).toEqual([1, 5, 2, 3, 4]);

  // The answer `other` has no follow-up question, but a text field that the player must fill in.
  sheet.tap(other!);
  expect([asked(), sheet.isMissing(first!)]).toEqual([[1, 2, 3, 4], true]);
  sheet.write(first!, '钓鱼');
  expect(sheet.isMissing(first!)).toBe(false);
  const [home, guild] = form.optionsOf(several!);
  for (const option of [home!, guild!, home!]) sheet.tap(option);
  expect(sheet.answers).toEqual([
    { questionId: 1, options: [4], text: '钓鱼' },
    { questionId: 2, options: [2], text: '' },
  ]);
  sheet.tap(other!);
  expect(sheet.isMissing(first!)).toBe(true);
});

it('shows a follow-up question once, even if several answers lead to it', () => {
  const row = { desc: '', lbInput: '' };
  const form = Object.assign(new QuestionActivity(), {
    questions: [
      { ...row, refId: 1, type: 2 },
      { ...row, refId: 2, type: 3 },
    ],
    options: [1, 2].map((selectId) => ({ titleId: 1, selectId, desc: '', secondaryTitleId: 2 })),
  });
  const sheet = new AnswerSheet(form);
  for (const option of form.options) sheet.tap(option);
  expect(sheet.shown.map(({ refId }) => refId)).toEqual([1, 2]);
});

it('shows a default placeholder if a question has no placeholder of its own', () => {
  const form = new QuestionActivity();
  Object.assign(form, { kinds: [], options: [], questions: [] });
  const cell = new QuestionnaireAnswerItem();
  const ask = (desc: string, lbInput: string): void =>
    cell.setData(form, new AnswerSheet(form), { refId: 1, type: 3, desc, lbInput }, false, () => {});
  ask('想说什么？', '夸一夸');
  const { height } = cell.imgTitle;
  expect(cell.lblInput.prompt).toBe('夸一夸');
  ask('想说什么？'.repeat(9), '');
  expect([cell.lblInput.prompt, cell.imgTitle.height > 2 * height]).toEqual(['写点什么吧', true]);
});

it('submits the questionnaire only when all questions are answered', async () => {
  expect(hasIcon()).toBe(true);
  await expect(re.requestQuestionReward(id())).rejects.toBeDefined();
  await driver.open('QuestionnaireMainView');
  await driver.settle();
  await driver.tap('boxQuestions/0/listSelect/1');
  await driver.tap('btnCommit');
  await driver.settle();
  expect(re.question!.commit).toBe(false);
  await driver.tap('boxQuestions/1/listSelect/0');
  await driver.scroll('panel', 0, -600);
  await driver.tap('boxQuestions/2/listSelect/0');
  await driver.type('boxQuestions/3/lblInput', '很好玩');
  const before = ownedCount(player, DIAMONDS);
  await driver.tap('btnCommit');
  await driver.sees('QuestionRewardDialog');
  await driver.tap('btnReward');
  await closeRewardDialog();
  expect(ownedCount(player, DIAMONDS) - before).toBe(100);
  await driver.until(() => !driver.views().includes('QuestionnaireMainView'));
  expect(hasIcon()).toBe(false);
  await expect(re.requestQuestionReward(id())).rejects.toBeDefined();
});
