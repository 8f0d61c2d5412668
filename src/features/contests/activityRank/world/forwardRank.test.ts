/*
 * Plays the spending contest through client requests: learn a skill, reset the partner, learn
 * again, and compare the score with the books used.
 */
import { expect, it } from 'vitest';
import { CmdCode } from '#protocol/codes';
import { CmdTalentSkillType } from '#protocol/net';
import { DAY } from '#world/Clock';
import { grant, ownedCount } from '#world/kit/goods';
import { addPartner, talentOf } from '#world/kit/partners';
import { setUpPlayer } from '#world/testing/setUpPlayer';

const [PARTNER, BOOK, BOOKS] = [102, 200_069, 3];
/** Day after the server's opening on which spending skill books raises the contest score. */
const BOOK_DAY = 30;

const game = setUpPlayer();

it('scores skill books only once if a reset refunds them', async () => {
  const { world, player, client } = game;
  // Moving the opening back by 29 days makes today day 30, as the opening day itself is day 1.
  world.store.data.openTime -= (BOOK_DAY - 1) * DAY;
  const score = async () => Number((await client.send(CmdCode.ForwardRank, {})).myRankInfo!.myScore);
  const learn = () =>
    client.send(CmdCode.TalentSkillLevelUp, { talentRefId: PARTNER, skillType: CmdTalentSkillType.battleSkill });
  addPartner(player, PARTNER);
  talentOf(player, PARTNER)!.onBattle = false;
  grant(player, [{ id: BOOK, count: BOOKS }]);
  await learn();
  expect([await score(), ownedCount(player, BOOK)]).toEqual([BOOKS, 0]);
  for (let i = 0; i < 2; i++) {
    await client.send(CmdCode.TalentReset, { talentRefId: PARTNER });
    await learn();
  }
  // Both resets gave the 3 books back and they were spent again, yet the score stays 3.
  expect(await score()).toBe(BOOKS);
  grant(player, [{ id: BOOK, count: 100 }]);
  await learn();
  // Not all of the 100 new books need be used up, so those still owned are subtracted.
  expect(await score()).toBe(BOOKS + 100 - ownedCount(player, BOOK));
});
