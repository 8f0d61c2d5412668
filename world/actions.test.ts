import { describe, expect, it } from 'vitest';
import { arenaRanking, swapArenaRanks } from '#features/contests/arena/world/arenaKit';
import { investPointRef } from '#features/trade/invest/tables';
import { teamIdOf } from '#features/trade/invest/world/war/messages';
import { clothingSuitRef } from '#features/wardrobe/dress/tables';
import { eUP_AND_DOWN } from '#framework/enums/buildings';
import { elistType, eState } from '#framework/enums/investment';
import { CmdCode } from '#protocol/codes';
import type { MessageBody } from '#protocol/message';
import { CmdRankType, CmdRemoteSystemRankType, CmdTaskType } from '#protocol/net';
import type { ReqCode } from '#protocol/pairs';
import { fileGoals } from '../tools/tables/check';
import { tableForFile as declarationOf, declaredTables, readTableSources, tablePaths } from '../tools/tables/pack';
import { HOUR, MINUTE } from './Clock';
import type { Request } from './handlers';
import { activityFiles } from './kit/activity/files';
import { suitOutfit } from './kit/clothes';
import { companions } from './kit/companions';
import { areFriends } from './kit/friends';
import { grant } from './kit/goods';
import { rankingMeasures } from './kit/measures';
import { botsOf } from './kit/people';
import { loadRows } from './kit/tables';
import type { Player } from './Player';
import type { TestGame } from './testing/setUpPlayer';
import { raidFactory, setUpRichPlayer, TEAM, trainPartners } from './testing/setUpRichPlayer';
import {
  activityId,
  ask,
  firstOf,
  giveItem,
  inSequence,
  setFeatureState,
  setShopLevel,
  type TestStep,
  tomorrow,
} from './testing/steps';

const LI = 101;
const [NOTICE, INCOME_CARD, TULIP, ROSE, PACKET, TEA_SEED] = [200304, 200011, 200128, 200127, 212512, 212502];
const [CAT, BARROW, ABACUS] = [212073, 212011, 200401];
const FATIGUE = 100090;
const OUTFIT = suitOutfit(loadRows(clothingSuitRef).get(104)!);
const PAINTER = 106;
const use = (itemRefId: number, useCount = 1, extParams = '') =>
  ask(CmdCode.ItemUse, { itemRefId, useCount, extParams });
const hire = (count: number) => ask(CmdCode.IndustryRecruitment, { buildingRefId: 1, count });
const draw = (refId: number, costType: number) => ask(CmdCode.WishTree, { refId, costType });
const raise = (targetLevel: number) => ask(CmdCode.TalentLevelUp, { talentRefId: LI, targetLevel });

const buyIn =
  (shopId: number): TestStep =>
  async (game) => {
    const { item } = await game.client.send(CmdCode.ShopInfo, { shopId });
    const wares = item.map(({ shopItemRefId }) => ({ shopId, shopItemRefId, count: 1 }));
    await firstOf(game, CmdCode.ShopPurchaseItem, wares);
  };

const debate =
  (place: number): TestStep =>
  async ({ client, player }) => {
    await client.send(CmdCode.ArenaInfo);
    swapArenaRanks(player, player.id, arenaRanking(player)[place]!);
    const { currRank } = (await client.send(CmdCode.ArenaInfo)).vo!;
    const { items } = await client.send(CmdCode.ArenaMatch, { refId: 1, refresh: true });
    const above = items.find((one) => one.currRank < currRank);
    if (place > 100) await client.send(CmdCode.ArenaChallenge, { playerId: above!.playerId });
    else {
      const below = items.find((one) => one.currRank > currRank);
      await client.send(CmdCode.ArenaFastChallenge, { playerId: below!.playerId, count: 2 });
    }
  };
const [argue, argueQuickly] = [debate(290), debate(10)];

const star = (quickCount?: number) =>
  ask(CmdCode.ObservatoryStageBattle, {
    activityId,
    refId: 2,
    clothingRefId: quickCount ? [] : OUTFIT,
    ...(quickCount && { quickCount }),
  });
const seekStars = inSequence(ask(CmdCode.ObservatoryStagePass, { activityId, refId: 1 }), star());

/** Sends a theatre request for the audition that is currently open, by trying all four auditions. */
const inTheatre =
  <C extends ReqCode>(code: C, body: MessageBody<Request<C>> = {}): TestStep =>
  (game) =>
    firstOf(
      game,
      code,
      [1, 2, 3, 4].map((auditionId) => ({ ...body, auditionId, difficultyRefId: 10 * auditionId + 1 })),
    );
const audition = inTheatre(CmdCode.BuildingStarAuditionStart, { clothingRefId: OUTFIT });
const getRole = inSequence(
  ({ player }) => void delete player.record.items[FATIGUE],
  audition,
  inTheatre(CmdCode.BuildingStarCastSign),
);
const act = (stageId: number) =>
  inSequence(
    inTheatre(CmdCode.BuildingStarCastStart, { stageId }),
    inTheatre(CmdCode.BuildingStarCastProcess, { chooseId: 0 }),
    inTheatre(CmdCode.BuildingStarCastBattle, { clothingRefId: OUTFIT }),
  );

const sow = inSequence(
  giveItem(TEA_SEED, 2),
  ask(CmdCode.FarmPlantTree, { index: 1, seedRefId: TEA_SEED }),
  ask(CmdCode.FarmPlantTree, { index: 2, seedRefId: TEA_SEED }),
  ({ clock }) => clock.leap(HOUR),
);

const receivePacket = async ({ client, player }: TestGame): Promise<string> => {
  grant(player, [{ id: PACKET, count: 1 }]);
  return (await client.send(CmdCode.RedPacketPersonalList)).info.at(-1)!.uniqueId;
};
const sendPacket: TestStep = async (game) =>
  game.client.send(CmdCode.RedPacketSend, { uniqueId: await receivePacket(game) });

/**
 * Ways to do each action that tasks and goals count, by the action's name and a label for the test's title. The
 * optional number is how often the action has to be counted.
 */
const ACTION_STEPS: Readonly<
  Record<string, Readonly<Record<string, TestStep | readonly [times: number, play: TestStep]>>>
> = {
  // Actions in shops on the street
  unlock: { 'on the street': inSequence(setShopLevel(0), ask(CmdCode.UnlockIndustry, { buildingRefId: 1 })) },
  level: {
    'by opening a shop': inSequence(setShopLevel(0), ask(CmdCode.UnlockIndustry, { buildingRefId: 1 })),
    'by upgrading a shop': ask(CmdCode.BuildingLevelUp, { buildingRefId: 1 }),
  },
  levelUp: { 'in a shop': ask(CmdCode.BuildingLevelUp, { buildingRefId: 1 }) },
  hire: { 'one by one': hire(1), 'ten at once': [10, hire(10)], 'with a recruitment notice': use(NOTICE) },
  spend: { 'by hiring workers': hire(10) },
  seat: {
    'in a shop': ask(CmdCode.IndustryTalentOpera, {
      buildingRefId: 1,
      talentInfo: { index: 0, refId: LI },
      type: eUP_AND_DOWN.up,
    }),
  },
  event: {
    'one by one': async (game) => {
      const { eventRefId } = (await game.client.send(CmdCode.BuildingRandomEventInfo)).info.at(-1)!;
      const choices = [LI, 1].map((chooseRefId) => ({ eventRefId, chooseRefId }));
      await firstOf(game, CmdCode.BuildingRandomEventComplete, choices);
    },
    'all at once': [2, ask(CmdCode.BuildingRandomEventOneKey)],
  },
  celebrate: { 'on the street': ask(CmdCode.StartActivity) },
  earn: {
    'by waiting': ({ clock }) => clock.advance(10 * MINUTE),
    'with an income card': use(INCOME_CARD),
    'by celebrating': ask(CmdCode.StartActivity),
  },
  target: { 'on the street': inSequence(setFeatureState('street', { earned: 1e9 }), ask(CmdCode.DollarRewardTake)) },
  flower: {
    'in the shop of a stranger': async (game) => {
      const strangers = botsOf(game.player).filter((one) => !areFriends(game.player, one));
      const roses = strangers.map(({ id }) => ({ playerId: id, buildingId: 1, flowerId: ROSE, count: 1 }));
      await firstOf(game, CmdCode.BuildingFlowerSend, roses);
    },
    'as a bouquet for a friend': (game) => {
      const friend = botsOf(game.player).find((one) => areFriends(game.player, one))!;
      return use(TULIP, 3, `{id:${friend.id}}`)(game);
    },
  },
  factory: {
    'in the factory': inSequence(
      ask(CmdCode.SuperFactoryStart, { refId: 1, talentRefId: TEAM.slice(0, 5), productId: 200002 }),
      ask(CmdCode.SuperFactoryComplete, { refId: 1, fastComplete: true }),
    ),
  },

  // Actions such as logging in, claiming task rewards, playing the story and buying goods
  login: { 'on each day': tomorrow },
  loginTotalDay: { 'on each day': tomorrow },
  claim: {
    'all at once': inSequence(
      setFeatureState('tasks', { progress: { 1: 1e6 }, claimed: {} }),
      ask(CmdCode.TaskOnceReward, { type: CmdTaskType.mainType }),
    ),
  },
  claimDaily: {
    'one by one': ask(CmdCode.TaskReward, { type: CmdTaskType.dailyType, taskRefId: 20101 }),
    'all at once': ask(CmdCode.TaskOnceReward, { type: CmdTaskType.dailyType }),
  },
  grade: {
    'at the office': inSequence(
      ({ player }) => void (player.record.identityRefId = 1),
      setFeatureState('tasks', { claimed: { 101: true, 102: true, 103: true } }),
      ask(CmdCode.IdentityUp),
    ),
  },
  pay: { 'at the office': ask(CmdCode.IdentityDailyReward) },
  stage: {
    'in the story': inSequence(
      setFeatureState('story', { stage: 101 }),
      ask(CmdCode.MainDialogStage, { stageRefId: 101 }),
    ),
  },
  starlight: { 'on each day': ask(CmdCode.ObservatorySign, { activityId }) },
  worship: {
    'in a ranking of one server': ask(CmdCode.RankDailyReward, { type: CmdRankType.power }),
    'in a ranking of several servers': ask(CmdCode.RemoteSystemRankDailyReward, {
      type: CmdRemoteSystemRankType.remote_power,
    }),
  },
  useItem: {
    'from the bag': use(INCOME_CARD),
    'several at once': [5, use(INCOME_CARD, 5)],
    'for a partner’s training': ask(CmdCode.TalentOnceTraining, { talentRefId: LI }),
  },
  buy: {
    'at the grocer’s': buyIn(1),
    'at the tailor’s': buyIn(6),
    'at the dyer’s': buyIn(22),
    'in the guild’s shop': buyIn(15),
    'at a sale of clothes': inSequence(
      ({ player }) => void delete player.record.items[503111],
      ask(CmdCode.GarmentShopInfo),
      ask(CmdCode.GarmentShopItemBuy, { refId: 1 }),
    ),
    'at the fair': async (game) => {
      const wares = Array.from({ length: 30 }, (_, i) => ({ refId: i + 1 }));
      await firstOf(game, CmdCode.CyclicityActivityShopBuy, wares);
    },
  },

  // Actions with clothes and in contests
  clothes: {
    'at the tailor’s': inSequence(({ player: { record } }) => {
      for (const id of Object.keys(record.items).map(Number)) if (id > 500_000 && id < 600_000) delete record.items[id];
    }, buyIn(6)),
    'in the workshop': inSequence(
      ({ player }) => void delete player.record.items[502109],
      ask(CmdCode.DesignWorkShopMakeClothes, { refId: 10901 }),
    ),
  },
  outfit: { 'by saving an outfit': ask(CmdCode.ClothingSaveCustomizeInfo, { index: 1, clothingRefId: OUTFIT }) },
  suitShow: {
    'by hand': ask(CmdCode.ClothingSuitShowPutOn, { type: 1, seatId: 1, suitRefId: 106, targetId: 0 }),
    'with one tap': ask(CmdCode.ClothingSuitShowOneKeyPutOn, { type: 1 }),
  },
  fashionEntry: { 'in the fashion week': ask(CmdCode.FashionCompetitionDress, { clothingRefId: OUTFIT }) },
  fashionLike: {
    'for one of two outfits': async (game) => {
      await game.client.send(CmdCode.FashionCompetitionQuery);
      await firstOf(game, CmdCode.FashionCompetitionLike, [{ type: 1, targetId: 0, targetIndex: 0 }], 7 * 24);
    },
  },
  contest: {
    'in the story': inSequence(
      setFeatureState('story', { stage: 104 }),
      ask(CmdCode.MainClothingBattle, { clothingRefId: OUTFIT }),
    ),
    'for the fashion week': ask(CmdCode.FashionCompetitionDress, { clothingRefId: OUTFIT }),
    'at the observatory': seekStars,
    'several times in quick mode': [3, inSequence(seekStars, star(2))],
    'on the guild patrol': ask(CmdCode.GuildNoctivagantClothingBattle, { clothingRefId: OUTFIT }),
    'at an audition': audition,
    'on the stage': [2, inSequence(getRole, act(1))],
    'against another new star': inSequence(
      ask(CmdCode.BuildingStarNewLineUpSave, { playerInfo: { clothingRefIds: OUTFIT } }),
      ask(CmdCode.BuildingStarNewPkMatch),
    ),
  },
  audition: { 'in the theatre': audition },
  show: { 'in the theatre': inSequence(getRole, act(1), act(2), act(3)) },
  troupeRest: { 'in the theatre': ask(CmdCode.BuildingStarRest, { refId: 11 }) },

  // Actions in lotteries, and with partners, pets and vehicles
  recruit: { once: draw(5, 2), 'ten times': [10, draw(5, 3)], 'for diamonds': draw(6, 2) },
  wish: { once: draw(1, 2), 'ten times': [10, draw(1, 3)], 'at another tree': draw(2, 2) },
  hatch: { once: draw(4, 2), 'ten times': [10, draw(4, 3)] },
  partner: {
    'by winning a partner in a lottery': inSequence(setFeatureState('partners', { talents: [] }), draw(5, 3)),
  },
  lineUp: {
    'on the partner’s page': inSequence(
      ask(CmdCode.TalentOnBattle, { talentRefId: LI, onBattle: false }),
      ask(CmdCode.TalentOnBattle, { talentRefId: LI, onBattle: true }),
    ),
  },
  training: {
    'one by one': use(ABACUS, 1, `{id:${LI}}`),
    'all at once': ask(CmdCode.TalentOnceTraining, { talentRefId: LI }),
  },
  talentLevel: { once: raise(21), 'for many levels at once': [30, raise(50)] },
  talentStar: { 'on the partner’s page': ask(CmdCode.TalentStarUp, { talentRefId: LI }) },
  talentSkill: {
    'on the partner’s page': (game) =>
      firstOf(
        game,
        CmdCode.TalentSkillLevelUp,
        [1, 2, 3, 4, 5].map((skillType) => ({ talentRefId: LI, skillType })),
      ),
  },
  talentBook: {
    'in the book': inSequence(
      ask(CmdCode.TalentStarUp, { talentRefId: LI }),
      ask(CmdCode.TalentBookLevelUp, { talentRefId: LI }),
    ),
  },
  zodiac: { 'in the zodiac': ask(CmdCode.ZodiacPointLevelUp, { refId: 11, pointRefId: 1 }) },
  petLevel: {
    'in the pets’ house': ({ client, player }) => {
      grant(player, [{ id: CAT, count: 1 }]);
      return client.send(CmdCode.PetLevelUp, { uniqueId: companions(player).pets.at(-1)!.uniqueId, targetLevel: 2 });
    },
  },
  vehicleLevel: {
    'in the garage': ({ client, player }) => {
      grant(player, [{ id: BARROW, count: 1 }]);
      const { uniqueId } = companions(player).vehicles.at(-1)!;
      return client.send(CmdCode.VehicleLevelUp, { uniqueId, targetLevel: 2 });
    },
  },
  cityGift: {
    'with a gift to one friend': ask(CmdCode.GlobalTalentGift, { refId: PAINTER }),
    'with gifts to all followed friends': [
      3,
      inSequence(ask(CmdCode.GlobalTalentFocus, { refId: PAINTER, focus: true }), ask(CmdCode.GlobalTalentGift)),
    ],
  },

  // Actions in business deals, in battles, at stalls and on the farm
  bargain: {
    'card by card': inSequence(
      ask(CmdCode.BargainIntoStage, { stageRefId: 1 }),
      ask(CmdCode.BargainFinish, { attackBoss: false }),
    ),
    'with one tap': ask(CmdCode.BargainOneKeyPass, { stageRefId: 1 }),
    'several times in quick mode': [
      3,
      inSequence(
        setFeatureState('bargain', { stars: { 1: 5 }, claimed: [] }),
        ask(CmdCode.BargainFastFinish, { stageRefId: 1, count: 3 }),
      ),
    ],
  },
  battle: {
    'in the arena': argue,
    'in the arena in quick mode': [2, argueQuickly],
    'by raiding a factory': raidFactory,
    'in the tower': ask(CmdCode.Climbing, { activityId, refId: 1 }),
    'in the guild’s trial': ask(CmdCode.GuildBossBattle),
    'several times in quick mode': [
      2,
      inSequence(ask(CmdCode.GuildBossBattle), ask(CmdCode.GuildBossBattle, { isFast: true })),
    ],
  },
  arena: { 'against a higher-ranked player': argue, 'against a lower-ranked player in quick mode': [2, argueQuickly] },
  stall: {
    'in the market': (game) => {
      trainPartners(game.player, 300);
      return firstOf(
        game,
        CmdCode.StallBattle,
        [2101, 2102, 2103, 1101, 1102].map((stallRefId) => ({ stallRefId, talentRefId: TEAM })),
      );
    },
    'in the night market': (game) =>
      firstOf(
        game,
        CmdCode.KfStallBattle,
        [1, 2, 3].map((index) => ({ refId: 9001, index, talentRefId: TEAM })),
      ),
  },
  occupy: {
    'in the war for cities': async (game) => {
      const teamId = teamIdOf(game.player, 1);
      await game.client.send(CmdCode.InvestSaveTeam, { id: teamId, talentId: TEAM.slice(0, 3) });
      const points = loadRows(investPointRef).map(({ refId: pointId }) => ({ pointId, teamId, coin: 45_000_000 }));
      await firstOf(game, CmdCode.InvestOccupy, points, 7 * 24);
    },
  },
  listing: {
    'with a bot': async ({ client, clock }) => {
      const { info } = await client.send(CmdCode.InvestmentList, { state: [eState.notAccepted] });
      const { uniqueId } = info[0]!.baseInfo!;
      await client.send(CmdCode.InvestmentBegin, { uniqueId });
      while (!(await client.refuses(CmdCode.InvestmentInjection, { uniqueId })));
      await client.send(CmdCode.InvestmentEnd, { uniqueId });
      await client.send(CmdCode.InvestmentSendInvitation, { type: elistType.server, uniqueId });
      clock.advance(30 * MINUTE);
    },
  },
  trade: {
    'by hand': async ({ client }) => {
      await client.send(CmdCode.SilkRoadOneKeyDeal, { localDeal: true });
      await client.send(CmdCode.SilkRoadStart, { cityRefId: 6 });
      const { items } = await client.send(CmdCode.SilkRoadInfo);
      await client.send(CmdCode.SilkRoadSale, { saleItems: items });
    },
    automatically: inSequence(
      ask(CmdCode.SilkRoadOneKeyDeal, { localDeal: true }),
      ask(CmdCode.SilkRoadOneKeyDeal),
      ask(CmdCode.SilkRoadOneKeyDeal),
    ),
  },
  harvest: {
    'one by one': inSequence(sow, ask(CmdCode.FarmHarvest, { index: 1 })),
    'all at once': [2, inSequence(sow, ask(CmdCode.FarmHarvest, { quick: true }))],
  },

  // Actions in the guild and with red packets, which give diamonds to other players
  guildBuild: { 'in the guild': ask(CmdCode.GuildConstruct, { refId: 1 }) },
  sendPacket: { 'on the street': sendPacket },
  takePacket: {
    'on the street': inSequence(sendPacket, async ({ client }) => {
      const { info } = await client.send(CmdCode.RedPacketList);
      await client.send(CmdCode.RedPacketTakeReward, { uniqueId: info.at(-1)!.baseInfo!.uniqueId });
    }),
  },
};

const game = setUpRichPlayer();

describe.each(Object.entries(ACTION_STEPS))('action "%s"', (deed, places) => {
  it.each(Object.entries(places))('is reported to tasks and contests when done %s', async (_, place) => {
    const [times, play] = typeof place === 'function' ? [1, place] : place;
    let told = 0;
    const hear = (who: Player, what: string, count: number): void => {
      if (who === game.player && what === deed) told += count;
    };
    game.world.events.on('happened', hear);
    await play(game);
    game.world.events.off('happened', hear);
    expect(told).toBeGreaterThanOrEqual(times);
  });
});

it('has test steps for every action that goals and contests count', async () => {
  const declared = await declaredTables();
  const own = [...activityFiles].flatMap(([name, { tables }]) =>
    Object.entries(tables).map(([table, rows]) => ({
      file: name,
      table: declarationOf(table, declared),
      rows: rows as Record<string, unknown>[],
    })),
  );
  const asked = [...readTableSources(tablePaths(), declared), ...own].flatMap((source) =>
    fileGoals(source).map(({ type }) => ({ file: source.file, deed: type as string })),
  );
  for (const [file, { score }] of activityFiles)
    if (score && !rankingMeasures.get(score.by)?.now) asked.push({ file, deed: score.by });
  const lost = asked.filter(({ deed }) => !ACTION_STEPS[deed]).map(({ deed, file }) => `${file}: ${deed}`);
  // `affix` has no steps here: it counts guild members by their names, not by an action.
  expect(lost.filter((one) => one !== 'guildName: affix')).toEqual([]);
});
