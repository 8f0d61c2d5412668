import { openShopIds } from '#features/business/building/world/buildings';
import { shopItemRef, shopRef } from '#features/goods/shop/tables';
import { isIdle } from '#features/partners/vehicle/VehicleRules';
import { zodiacPointRef } from '#features/partners/zodiac/tables';
import { directWorkshopMakeClothesRef } from '#features/wardrobe/dress/tables';
import { hasSuit } from '#features/wardrobe/dress/world/dress';
import { eCURRENCY_INITIAL_TYPE } from '#framework/enums/eCURRENCY_INITIAL_TYPE';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { CmdCode } from '#protocol/codes';
import { CmdItemType, CmdTalentSkillType } from '#protocol/net';
import { suitRows } from '../kit/clothes';
import { companions } from '../kit/companions';
import { DIAMONDS, items, MONEY, ownedCount, resolveGoods } from '../kit/goods';
import { powerOf, talentOf, talentsOf } from '../kit/partners';
import { loadRows } from '../kit/tables';
import { type Attempt, type FeatureStep, firstSuccess, Newcomer, numbersUpTo } from './Newcomer';

/** Time for each tap if the player taps the same button several times. */
const TAP_SECONDS = 1;
const TRAINED_PARTNERS = 8;
/** The player stops buying an item when owning this many. */
const ENOUGH_ITEMS = 100;
const [GOLD, THREAD, BROCADE] = [100005, 200067, 200068];
/** Ids of vehicles, from a wheelbarrow to a barge. The player combines two of one kind into one of the next. */
const VEHICLES = [212012, 212021, 212022, 212031, 212032, 212043];
/** Ids of recipes: `PARTS` make wish slips, fireworks, vehicles and a pet; `WEAVING` turns thread into brocade. */
const [PARTS, WEAVING] = [[1, 8, 2001, 2002, 2011], 3];
/** Number of caravan coins that the player doesn't spend in shops, but keeps for trading. */
const TRADING_CAPITAL = 5000;
/** Ids of the shop items that the player buys with `MONEY`: gold ingots, and materials for partners and vehicles. */
const BOUGHT_FOR_MONEY = [1003, 2002, 2003, 2004, 2005, 2006, 2018, 2019, 2020, 2021, 2022, 4001, 4002, 4003];
/** Effect types of items that bring a reward as soon as they are used, such as boxes, cards and tickets. */
const USEFUL_EFFECTS = [1, 2, 3, 4, 6, 9];

const { industry } = eOpenRefId;
const { SILK_ROAD_COIN1 } = eCURRENCY_INITIAL_TYPE;
const shops = loadRows(shopRef);
const goods = loadRows(shopItemRef);
const stars = loadRows(zodiacPointRef);
const patterns = loadRows(directWorkshopMakeClothesRef);
const usableItems = items.filter(({ effectType }) => USEFUL_EFFECTS.includes(effectType));
const skills = Object.values(CmdTalentSkillType).filter((type) => typeof type === 'number');

/** Simulates a player who invests everything in shops, partners, vehicles and outfits. */
export class UpgradingPlayer extends Newcomer {
  private quickStep = (fnId: number, act: () => Attempt): FeatureStep => [fnId, () => this.did(act(), TAP_SECONDS)];

  protected get partners(): number[] {
    const power = (id: number): number => powerOf(this.player, id);
    return talentsOf(this.player)
      .map(({ talentRefId }) => talentRefId!)
      .sort((a, b) => power(b) - power(a));
  }

  /** Ids of the strongest partners, sorted by level, lowest first. */
  private get partnersToTrain(): number[] {
    const level = (id: number): number => talentOf(this.player, id)!.level!;
    return this.partners.slice(0, TRAINED_PARTNERS).sort((a, b) => level(a) - level(b));
  }

  protected readonly growth: readonly FeatureStep[] = [
    this.quickStep(industry, () => firstSuccess(usableItems, ({ refId }) => this.useAll(refId))),
    this.quickStep(industry, () =>
      firstSuccess(this.recipes, (refId) => this.act(CmdCode.ItemCompound, { refId, count: 1 })),
    ),
    this.quickStep(industry, () =>
      firstSuccess(openShopIds(this.player), (buildingRefId) => this.act(CmdCode.BuildingLevelUp, { buildingRefId })),
    ),
    this.quickStep(industry, () =>
      firstSuccess(openShopIds(this.player), (buildingRefId) =>
        this.act(CmdCode.IndustryRecruitment, { buildingRefId, count: 10 }),
      ),
    ),
    this.quickStep(eOpenRefId.talent, () =>
      firstSuccess(this.partners, (talentRefId) => this.act(CmdCode.TalentStarUp, { talentRefId })),
    ),
    this.quickStep(eOpenRefId.talent, () => firstSuccess(this.partnersToTrain, (id) => this.upgradePartner(id))),
    this.quickStep(eOpenRefId.vehicle, () => this.improveVehicles()),
    this.quickStep(eOpenRefId.pet, () => this.feedPets()),
    this.quickStep(eOpenRefId.Temple, () => firstSuccess(numbersUpTo(5), (refId) => this.upgradeGod(refId))),
    this.quickStep(eOpenRefId.Zodiac, () =>
      firstSuccess(stars, ({ refId, pointRefId }) => this.act(CmdCode.ZodiacPointLevelUp, { refId, pointRefId })),
    ),
    this.quickStep(eOpenRefId.DesignWorkshop, () =>
      firstSuccess(patterns, ({ refId }) => this.act(CmdCode.DesignWorkShopMakeClothes, { refId })),
    ),
    this.quickStep(eOpenRefId.dressShop, () => firstSuccess(this.suits, (refId) => this.upgradeSuit(refId))),
    this.quickStep(eOpenRefId.shop, () =>
      firstSuccess(goods.filter(this.isWorthBuying), ({ shopId, id }) => this.buy(shopId, id)),
    ),
  ];

  /**
   * Does one thing for the partners' vehicles: builds a better vehicle, gives the best unused one to the partner with
   * the worst vehicle, or upgrades a vehicle in use.
   */
  private async improveVehicles(): Attempt {
    const { vehicles } = companions(this.player);
    const kindOf = (id: number): number => vehicles.find(({ talentRefId }) => talentRefId === id)?.itemRefId ?? 0;
    const [poorest] = this.partners.slice(0, TRAINED_PARTNERS).sort((a, b) => kindOf(a) - kindOf(b));
    const [best] = vehicles.filter(isIdle).sort((a, b) => b.itemRefId! - a.itemRefId!);
    const hand = { talentRefId: poorest, uniqueId: best?.uniqueId, operatorType: true };
    const driven = vehicles.filter((one) => !isIdle(one));
    return (
      (await this.act(CmdCode.VehicleQuickCompose, { composeRefId: VEHICLES })) ??
      (best && best.itemRefId! > kindOf(poorest!)
        ? await this.act(CmdCode.VehiclePutOnOrTakeOff, hand as never)
        : null) ??
      firstSuccess(driven, async (vehicle) => {
        const uniqueId = vehicle.uniqueId!;
        const parts = vehicle.inscriptions!.map(({ partId, refId }) => ({ partId, refId: refId! + 1 }));
        return (
          (await this.act(CmdCode.VehicleLevelUp, { uniqueId, targetLevel: vehicle.level! + 10 })) ??
          (await firstSuccess(parts, (vo) => this.act(CmdCode.VehicleInscriptionLevelUp, { uniqueId, vo } as never))) ??
          this.act(CmdCode.VehicleRefinementRandom, { vehicleEquipmentUniqueId: uniqueId, count: 1 })
        );
      })
    );
  }

  private async feedPets(): Attempt {
    const { pets, found } = companions(this.player);
    return (
      (await firstSuccess(found, (refId) => this.act(CmdCode.PetGift, { refId }))) ??
      (await firstSuccess(pets, ({ uniqueId }) => this.act(CmdCode.PetBreak, { uniqueId: uniqueId! }))) ??
      (await firstSuccess(pets, ({ uniqueId }) => this.act(CmdCode.PetInject, { uniqueId: uniqueId!, count: 1 }))) ??
      firstSuccess(pets, ({ uniqueId, level }) =>
        this.act(CmdCode.PetLevelUp, { uniqueId: uniqueId!, targetLevel: level! + 10 }),
      )
    );
  }

  private async upgradeGod(refId: number): Attempt {
    return (
      (await this.act(CmdCode.FiveGodsUnlock, { refId })) ??
      (await this.act(CmdCode.FiveGodsStageUp, { refId })) ??
      this.act(CmdCode.FiveGodsLevelUp, { refId })
    );
  }

  private get suits(): number[] {
    return suitRows.flatMap(({ refId }) => (hasSuit(this.player, refId) ? refId : []));
  }

  private async upgradeSuit(refId: number): Attempt {
    const food = [THREAD, BROCADE].flatMap((itemId) => {
      const count = Math.min(ENOUGH_ITEMS, ownedCount(this.player, itemId));
      return count > 0 ? { itemId, count } : [];
    });
    return (
      (await this.act(CmdCode.SuitStageUp, { refId })) ?? this.act(CmdCode.SuitLevelUp, { refId, items: food } as never)
    );
  }

  private get recipes(): number[] {
    return ownedCount(this.player, THREAD) > ENOUGH_ITEMS ? [...PARTS, WEAVING] : PARTS;
  }

  private async useAll(item: number): Attempt {
    const count = ownedCount(this.player, item);
    return count > 0 ? ((await this.use(item, count)) ?? this.use(item)) : null;
  }

  private async upgradePartner(talentRefId: number): Attempt {
    const { aureole, level, onBattle } = talentOf(this.player, talentRefId)!;
    return (
      (await this.act(CmdCode.TalentLevelUp, { talentRefId, targetLevel: level! + 10 })) ??
      (await this.act(CmdCode.TalentLevelUp, { talentRefId, targetLevel: level! + 1 })) ??
      (await this.act(CmdCode.TalentBookLevelUp, { talentRefId })) ??
      (await this.act(CmdCode.TalentProficiencyLevelUp, { talentRefId })) ??
      (await this.act(CmdCode.TalentOnceTraining, { talentRefId })) ??
      (await firstSuccess(aureole ?? [], ({ refId }) =>
        this.act(CmdCode.TalentAureoleLevelUp, { talentRefId, refId }),
      )) ??
      (onBattle ? null : await this.act(CmdCode.TalentOnBattle, { talentRefId, onBattle: true })) ??
      firstSuccess(skills, (skillType) => this.act(CmdCode.TalentSkillLevelUp, { talentRefId, skillType }))
    );
  }

  /**
   * Whether the player should buy a shop item. The player spends `MONEY` only on the items in `BOUGHT_FOR_MONEY`,
   * diamonds only on clothes, and other currencies on anything.
   */
  private readonly isWorthBuying = ({ id, item, price, shopId }: (typeof goods)[number]): boolean => {
    const [cost] = resolveGoods(price);
    const thing = resolveGoods(item)[0]!.id;
    const isPiece = items.get(thing)?.type === CmdItemType.clothing;
    const enough = thing === GOLD ? Number.POSITIVE_INFINITY : isPiece ? 1 : ENOUGH_ITEMS;
    if (!this.has(shops.get(shopId)!.funcOpenId) || ownedCount(this.player, thing) >= enough) return false;
    if (!cost) return true;
    const kept = cost.id === SILK_ROAD_COIN1 ? TRADING_CAPITAL : 0;
    if (ownedCount(this.player, cost.id) < cost.count + kept) return false;
    return cost.id === MONEY ? BOUGHT_FOR_MONEY.includes(id) : isPiece || cost.id !== DIAMONDS;
  };
}
