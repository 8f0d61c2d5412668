import { expect, it } from 'vitest';
import { addCat } from '#features/business/luckyCat/world/cats';
import { clothingSuitRef } from '#features/wardrobe/dress/tables';
import { CmdCode } from '#protocol/codes';
import { CmdPlayerGuildPublicityType, DynamicLotteryTimes } from '#protocol/net';
import { suitOutfit } from './kit/clothes';
import { companions } from './kit/companions';
import { talentOf } from './kit/partners';
import { botsOf } from './kit/people';
import { loadRows } from './kit/tables';
import type { TestGame } from './testing/setUpPlayer';
import { setUpRichPlayer, TEAM, trainPartners } from './testing/setUpRichPlayer';
import {
  activityId,
  ask,
  firstOf,
  giveItem,
  setFeatureState,
  setShopLevel,
  type TestStep,
  tomorrow,
} from './testing/steps';

const OUTFIT = suitOutfit(loadRows(clothingSuitRef).get(104)!);
const [LI, LU, PAINTER] = [101, 104, 106];
const [CAT, CART, FERRY, SHEEP] = [212073, 212011, 212021, 212043];
const [PROPOSAL, TULIP] = [100025, 200128];
const [TEA_SEED, FERTILIZER] = [212502, 212505];
const TEN = DynamicLotteryTimes.TEN_TIMES;

const lastPet = ({ player }: TestGame) => companions(player).pets.at(-1)!;
const lastVehicle = ({ player }: TestGame) => companions(player).vehicles.at(-1)!;
const developVehicle: TestStep = (game) => void (lastVehicle(game).level = 100);

/** Paid requests, by what the player gets. The last step is the request, the steps before it prepare the player. */
const PURCHASES: Readonly<Record<string, readonly TestStep[]>> = {
  // Shops, factories and the temple
  'a shop': [setShopLevel(0), ask(CmdCode.UnlockIndustry, { buildingRefId: 1 })],
  "a shop's level": [ask(CmdCode.BuildingLevelUp, { buildingRefId: 1 })],
  'a shop worker': [ask(CmdCode.IndustryRecruitment, { buildingRefId: 1, count: 1 })],
  furniture: [
    setFeatureState('furniture', { owned: { 311101: 1 } }),
    ask(CmdCode.BuildingFurnitureUnlock, { refId: 311102 }),
  ],
  'a celebration': [ask(CmdCode.StartActivity)],
  'goods before the factory is ready': [
    ask(CmdCode.SuperFactoryStart, { refId: 1, talentRefId: TEAM.slice(0, 5), productId: 200002 }),
    ask(CmdCode.SuperFactoryComplete, { refId: 1, fastComplete: true }),
  ],
  'further raids on factories': [ask(CmdCode.SuperFactoryPlunderBuyCount)],
  'more power for raids on factories': [ask(CmdCode.SuperFactoryAddAtk)],
  "a lucky cat's level": [({ player }) => addCat(player, 1), ask(CmdCode.BuildingCatLevelUp, { buildingRefId: 1 })],
  "a flower for another player's shop": [
    ask(CmdCode.BuildingFlowerSend, ({ player }) => ({
      playerId: botsOf(player)[9]!.id,
      buildingId: 1,
      flowerId: TULIP,
      count: 1,
    })),
  ],
  "a god's level": [ask(CmdCode.FiveGodsUnlock, { refId: 1 }), ask(CmdCode.FiveGodsLevelUp, { refId: 1 })],
  "a god's stage": [ask(CmdCode.FiveGodsUnlock, { refId: 1 }), ask(CmdCode.FiveGodsStageUp, { refId: 1 })],

  // Trade, farm and investments
  'another investment project': [ask(CmdCode.InvestmentRefresh)],
  'a journey of the caravan': [ask(CmdCode.SilkRoadStart, { cityRefId: 6 })],
  'a plot of the farm': [ask(CmdCode.FarmUnlockIndex, { index: 4 })],
  'a seed': [ask(CmdCode.FarmPlantTree, { index: 1, seedRefId: TEA_SEED })],
  fertilizer: [
    ask(CmdCode.FarmPlantTree, { index: 1, seedRefId: TEA_SEED }),
    ask(CmdCode.FarmUseFood, { index: 1, foodRefId: FERTILIZER }),
  ],
  'an attack on a stall': [
    ({ player }) => trainPartners(player, 300),
    (game) =>
      firstOf(
        game,
        CmdCode.StallBattle,
        [2101, 2102, 2103, 1101, 1102].map((stallRefId) => ({ stallRefId, talentRefId: TEAM })),
      ),
  ],
  'business proposals': [ask(CmdCode.VipBuyModuleChallengeCount, { itemRefId: PROPOSAL, count: 1 })],

  // Partners, pets and vehicles
  "a partner's training": [ask(CmdCode.TalentOnceTraining, { talentRefId: LI })],
  "a partner's level": [ask(CmdCode.TalentLevelUp, { talentRefId: LI, targetLevel: 21 })],
  "a partner's skill": [ask(CmdCode.TalentSkillLevelUp, { talentRefId: LI, skillType: 1 })],
  "a partner's star": [ask(CmdCode.TalentStarUp, { talentRefId: LI })],
  "a partner's potential": [
    ask(CmdCode.TalentStarUp, { talentRefId: LI }),
    ask(CmdCode.TalentProficiencyLevelUp, { talentRefId: LI }),
  ],
  "a level of a partner's aureole": [
    ({ player }) => void (talentOf(player, LU)!.aureole = [{ refId: 1, level: 1 }]),
    ask(CmdCode.TalentAureoleLevelUp, { talentRefId: LU, refId: 1 }),
  ],
  'a new partner': [ask(CmdCode.WishTree, { refId: 5, costType: 2 })],
  'an exchange for a partner': [ask(CmdCode.BigFourTalentExchange, { refId: 1 })],
  'a gift for a friend in another city': [ask(CmdCode.GlobalTalentGift, { refId: PAINTER })],
  'more gifts for this friend': [ask(CmdCode.GlobalTalentBuyGiftStrength, { refId: PAINTER, count: 1 })],
  'a star of the zodiac': [ask(CmdCode.ZodiacPointLevelUp, { refId: 11, pointRefId: 1 })],
  "a pet's level": [
    giveItem(CAT),
    ask(CmdCode.PetLevelUp, (game) => ({ uniqueId: lastPet(game).uniqueId, targetLevel: 2 })),
  ],
  "a pet's soul": [giveItem(CAT), ask(CmdCode.PetInject, (game) => ({ uniqueId: lastPet(game).uniqueId, count: 1 }))],
  "a vehicle's level": [
    giveItem(CART),
    ask(CmdCode.VehicleLevelUp, (game) => ({ uniqueId: lastVehicle(game).uniqueId, targetLevel: 2 })),
  ],
  'a better vehicle': [giveItem(CART, 2), ask(CmdCode.VehicleCompose, { composeRefId: CART + 1, count: 1 })],
  'all better vehicles': [giveItem(CART, 2), ask(CmdCode.VehicleQuickCompose, { composeRefId: [CART + 1] })],
  'refitting a vehicle': [
    giveItem(FERRY),
    developVehicle,
    ask(CmdCode.VehicleRefinementRandom, (game) => ({
      vehicleEquipmentUniqueId: lastVehicle(game).uniqueId,
      count: 1,
    })),
  ],
  "a vehicle's inscription": [
    giveItem(SHEEP),
    developVehicle,
    ask(CmdCode.VehicleInscriptionLevelUp, (game) => ({
      uniqueId: lastVehicle(game).uniqueId,
      vo: { partId: 1, refId: 40102 },
    })),
  ],

  // Clothes and the theatre
  'a place for another outfit': [ask(CmdCode.ClothingUnlockIndex)],
  'clothes from the workshop': [ask(CmdCode.DesignWorkShopMakeClothes, { refId: 10901 })],
  "an outfit's level": [ask(CmdCode.SuitLevelUp, { refId: 104, items: [{ itemId: 200067, count: 1 }] })],
  "an outfit's stage": [
    setFeatureState('suits', { 104: { level: 10, stage: 0, curExp: 0 } }),
    ask(CmdCode.SuitStageUp, { refId: 104 }),
  ],
  'an audition match': [
    ask(CmdCode.BuildingStarNewLineUpSave, { playerInfo: { clothingRefIds: OUTFIT } }),
    ask(CmdCode.BuildingStarNewPkMatch),
  ],
  'stamina for auditions': [ask(CmdCode.BuildingStarBuyVit)],
  'a rest between auditions': [ask(CmdCode.BuildingStarRest, { refId: 11 })],

  // Story
  'a step of the story': [ask(CmdCode.MainForward)],
  'a deal': [ask(CmdCode.BargainIntoStage, { stageRefId: 1 })],
  'a quick deal': [
    setFeatureState('bargain', { stars: { 1: 5 } }),
    ask(CmdCode.BargainFastFinish, { stageRefId: 1, count: 1 }),
  ],
  'the cards of an automatic deal': [
    ask(CmdCode.BargainIntoStage, { stageRefId: 1 }),
    ask(CmdCode.BargainOneKeyPass, { stageRefId: 1 }),
  ],
  'a card in a deal': [
    ask(CmdCode.BargainIntoStage, { stageRefId: 1 }),
    async ({ client }) => {
      const { stageInfo } = await client.send(CmdCode.BargainIntoStage, { stageRefId: 1 });
      await client.send(CmdCode.BargainSelectTrick, { trickRefId: stageInfo!.trickRefId[0] });
    },
  ],

  // The player's name, items and shops
  'a second new name': ['春风一度', '春风十里'].map((newNickname) => ask(CmdCode.PlayerRename, { newNickname })),
  'a used item': [ask(CmdCode.ItemUse, { itemRefId: 200011, useCount: 1 })],
  'a sold item': [ask(CmdCode.ItemSale, { itemRefId: CAT, saleCount: 1 })],
  'items made from a recipe': [ask(CmdCode.ItemCompound, { refId: 2001, count: 1 })],
  'new goods in a shop': Array.from({ length: 9 }, () => ask(CmdCode.ShopRefresh, { shopId: 22 })),
  'a VIP pack': [ask(CmdCode.VipBuyGift, { vipRefId: 1 })],
  'a pack with a refund': [ask(CmdCode.ZeroBuy, { refId: 1 })],
  'a missed day of the monthly sign-in': [
    tomorrow,
    ask(CmdCode.MonthSignIn, { type: 1 }),
    ask(CmdCode.MonthSignIn, { type: 2 }),
  ],

  // Guild
  'another guild name': [ask(CmdCode.GuildChangeBaseInfo, { type: 2, param: '春风会' })],
  'a new guild': [
    ask(CmdCode.GuildExit),
    ask(CmdCode.GuildCreate, { badgeRefId: 1, name: '桃花会', declaration: '一起赏花', autoApply: true }),
  ],
  'guild advertising': [
    ask(CmdCode.GuildExit),
    ask(CmdCode.GuildCreate, { badgeRefId: 1, name: '杏花会', declaration: '一起赏花', autoApply: true }),
    ask(CmdCode.GuildRecruit),
  ],
  'a guild technology': [ask(CmdCode.GuildSkillLevelUp, { refId: 1 })],
  'guild construction': [ask(CmdCode.GuildConstruct, { refId: 2 })],
  'a fight in the guild trial': [ask(CmdCode.GuildBossBattle)],
  'more than the free publicity trips': [
    ask(CmdCode.GuildPublicityTypeChoose, { type: CmdPlayerGuildPublicityType.GuildPublicityType_Single }),
    ...Array.from({ length: 9 }, () => ask(CmdCode.GuildPublicityStart)),
  ],

  // Activities
  'lottery tokens of the fair': [ask(CmdCode.CyclicityActivityBuyItem, { activityId, count: 1 })],
  'the lottery of the fair': [ask(CmdCode.CyclicityActivitySummon, { activityId, count: 1 })],
  'new goods at the fair': [ask(CmdCode.CyclicityActivityShopRefresh, { activityId, cost: true })],
  'turning the prize wheel': [ask(CmdCode.ForwardRankLottery, { activityId, type: DynamicLotteryTimes.ONE_TIMES })],
  'a river lantern': [ask(CmdCode.KfLimitRankUse, { activityId, refId: 212201, count: 1 })],
  'a sky lantern': [ask(CmdCode.LimitRankActivityUse, { activityId, shopRefId: 211611, count: 1 })],
  'a card in the card lottery': [ask(CmdCode.FlopTakeReward, { activityId })],
  "a card on the pets' board": [ask(CmdCode.PetActivityTakeReward, { activityId })],
  'a draw in the glazed pagoda': [ask(CmdCode.GlazedPagodaSummon, { activityId })],
  'ten draws in the clothes lottery': [ask(CmdCode.LimitLottery, { activityId, times: TEN })],
  'ten draws at the clothes show': [ask(CmdCode.ClothesShowLottery, { activityId, times: TEN })],
  'an opened box of an outfit event': [ask(CmdCode.ClothingActivityUse, { activityId, refId: 1, count: 1 })],
  'a treasure': [ask(CmdCode.DynamicTreasure, { activityId, costType: 2 })],
  'lots for treasures': [ask(CmdCode.DynamicTreasureBuy, { activityId, count: 1 })],
  'a missed gift of the magpie festival': [
    ask(CmdCode.DoubleSeventhFestivalLoginReward, { activityId, refId: 1, lost: true }),
  ],
  'a pair of scrolls': [ask(CmdCode.SpringFestivalScrollsReward, { activityId, refId: 1 })],
  'further changes of the egg nest': Array.from({ length: 3 }, () => ask(CmdCode.DyRechargeEggChange, { activityId })),
  'questions at the observatory': [ask(CmdCode.ObservatoryAstrologyBuyCount, { activityId, count: 1 })],
  'searches for guests of the feast': [ask(CmdCode.ReceptionBuySearchCount, { activityId })],
  'help in negotiations': [ask(CmdCode.ReceptionBuyAidCount, { activityId })],
  'more power for plunders': [ask(CmdCode.ReceptionStrengtheningBuyCount, { activityId })],
};

const game = setUpRichPlayer();

it.each(Object.entries(PURCHASES))('charges the player for %s', async (_, steps) => {
  let price = 0;
  const spend = (who: unknown, __: number, count: number): void => void (price += who === game.player ? count : 0);
  game.world.events.on('spent', spend);
  for (const step of steps) {
    price = 0;
    await step(game);
  }
  game.world.events.off('spent', spend);
  expect(price).toBeGreaterThan(0);
});
