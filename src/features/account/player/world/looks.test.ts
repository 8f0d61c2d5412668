import { readFileSync } from 'node:fs';
import { expect, it } from 'vitest';
import { rowFiles } from '#assets/rowFiles';
import { avatarFrameRef, avatarRef, chatBubbleRef, designationRef } from '#data/ref/tables/tables';
import { spokesmanRewardRef } from '#features/contests/spokesman/tables';
import { talentRef } from '#features/partners/talent/tables';
import { eAttributeType } from '#framework/enums/talents';
import { CmdCode } from '#protocol/codes';
import { CmdPlayerPersonalityType } from '#protocol/net';
import { DAY, MINUTE } from '#world/Clock';
import { activityFiles } from '#world/kit/activity/files';
import { grant, ownedCount } from '#world/kit/goods';
import { addPartner, partnerAttributeOf } from '#world/kit/partners';
import { recordAction } from '#world/kit/recordAction';
import { loadRows } from '#world/kit/tables';
import { setUpPlayer } from '#world/testing/setUpPlayer';

const { avatarFrame, designation } = CmdPlayerPersonalityType;
const FIRST_TITLE = 140001;
const PARTNER = 112;
const BLOSSOM_FRAME = 120002;
const FORTNIGHT_TITLE = 142241;

const game = setUpPlayer();

const wear = (type: CmdPlayerPersonalityType, refId: number) =>
  game.client.send(CmdCode.ChangePlayerPersonality, { playerPersonality: { type, refId } });

it('lets players wear a title only after its activation', async () => {
  addPartner(game.player, PARTNER);
  const business = () => partnerAttributeOf(game.player, PARTNER, eAttributeType.operate);
  const before = business();
  await expect(wear(designation, FIRST_TITLE)).rejects.toBeDefined();
  const { info } = await game.client.send(CmdCode.ActiveDesignation, { refId: FIRST_TITLE });
  expect(info).toMatchObject({ active: true, overTime: 0 });
  expect(business() - before).toBe(10);
  await expect(game.client.send(CmdCode.ActiveDesignation, { refId: FIRST_TITLE })).rejects.toBeDefined();
  for (const refId of [FIRST_TITLE, 0]) {
    expect((await wear(designation, refId)).playerPersonality).toMatchObject({ type: designation, refId });
  }
});

it('marks titles and avatar frames unlocked by a grade as new until they are seen', async () => {
  await expect(wear(avatarFrame, BLOSSOM_FRAME)).rejects.toBeDefined();
  game.player.record.identityRefId = 2;
  recordAction(game.player, 'grade');
  await wear(avatarFrame, BLOSSOM_FRAME);
  // An avatar frame can't be worn as a title.
  await expect(wear(designation, BLOSSOM_FRAME)).rejects.toBeDefined();
  const news = async () =>
    (await game.client.send(CmdCode.NewPlayerPersonality, {})).newPersonality.flatMap((kind) => kind.newPersonality);
  expect(await news()).toEqual([BLOSSOM_FRAME, 130002, FIRST_TITLE, 140002]);
  const personality = [{ type: designation, newPersonality: [0] }];
  await game.client.send(CmdCode.ClickNewPlayerPersonality, { personality });
  expect(await news()).toEqual([BLOSSOM_FRAME, 130002]);
  // A second copy of an avatar frame isn't marked as new.
  grant(game.player, [{ id: BLOSSOM_FRAME, count: 1 }]);
  expect(await news()).toEqual([BLOSSOM_FRAME, 130002]);
});

it('extends the duration of a title that the player receives again', async () => {
  const held = async () => (await game.client.send(CmdCode.DesignationList, {})).info.slice(1);
  const win = () => grant(game.player, [{ id: FORTNIGHT_TITLE, count: 1 }]);
  win();
  win();
  expect(await held()).toMatchObject([{ refId: FORTNIGHT_TITLE, days: 28, active: false }]);
  await game.client.send(CmdCode.ActiveDesignation, { refId: FORTNIGHT_TITLE });
  await wear(designation, FORTNIGHT_TITLE);
  win();
  expect(await held()).toMatchObject([{ active: true, overTime: game.clock.now() + 42 * DAY }]);
  game.clock.leap(42 * DAY + MINUTE);
  expect(await held()).toEqual([]);
  await expect(wear(designation, FORTNIGHT_TITLE)).rejects.toBeDefined();
});

it('makes every title, avatar, avatar frame and chat bubble obtainable', async () => {
  const { player } = game;
  for (const grade of [2, 3, 4, 5, 6]) {
    player.record.identityRefId = grade;
    recordAction(player, 'grade');
  }
  for (const { talentId } of loadRows(talentRef)) addPartner(player, talentId);
  const titles = (await game.client.send(CmdCode.DesignationList, {})).info.map(({ refId }) => refId);
  const office = loadRows(spokesmanRewardRef).flatMap((row) => [row.designation, row.avatarFrame, row.chatFace]);
  // Collect the ids of all items that design tables or activities contain as rewards.
  const tables = [
    ...rowFiles().map(({ path }) => readFileSync(path, 'utf8')),
    JSON.stringify([...activityFiles.values()]),
  ];
  const won = tables.flatMap((text) => [...text.matchAll(/\b1_(\d+)_\d/g)].map(([, id]) => Number(id)));
  const given = new Set([...titles, ...office, ...won]);
  const all = [
    ...loadRows(designationRef).map(({ designationRefId }) => designationRefId),
    ...loadRows(avatarRef).map(({ avatarRefId }) => avatarRefId),
    ...loadRows(avatarFrameRef).map(({ avatarFrameRefId }) => avatarFrameRefId),
    ...loadRows(chatBubbleRef).map(({ chatFaceRefId }) => chatFaceRefId),
  ];
  expect(all.filter((id) => !given.has(id) && !ownedCount(player, id))).toEqual([]);
});
