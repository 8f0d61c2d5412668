import { ItemProxy } from '#data/item/ItemProxy';
import { ItemUtils } from '#data/item/ItemUtils';
import type { ItemVO } from '#data/item/ItemVO';
import { PoolInfoRefMgr, PoolRefMgr } from '#data/ref/tables/CommonRefs';
import { clock } from '#engine/Clock';
import { DrawPools } from '#features/draws/wishTree/DrawPools';
import { attributeSet, sumAttributes } from '#features/partners/companion/attributeSets';
import {
  Companions,
  copyFields,
  nextInCycle,
  refreshPartnerStrength,
  requestOnItemChange,
} from '#features/partners/companion/companions';
import type { FightAttributionVO } from '#features/partners/fight/FightAttributionVO';
import type { TalentInfoVO } from '#features/partners/talent/TalentInfoVO';
import { TalentProxy } from '#features/partners/talent/TalentProxy';
import { eCURRENCY_INITIAL_TYPE } from '#framework/enums/eCURRENCY_INITIAL_TYPE';
import { eITEM_TYPE } from '#framework/enums/items';
import { AppFacade } from '#framework/facade/AppFacade';
import { StateProxy } from '#framework/facade/StateProxy';
import { request } from '#framework/net/request';
import { longToNumber } from '#framework/util/longToNumber';
import { CmdCode } from '#protocol/codes';
import { type CmdPetInfoVO, type CmdWishTreeRspMsg, WishTreeCostType } from '#protocol/net';
import { type PetBookRef, PetBookRefMgr, PetRefMgr } from './PetRefs';
import * as rules from './PetRules';

type Id = number | bigint;
type Pet = CmdPetInfoVO;

interface Pets {
  readonly pets: Companions<Pet>;
  /**
   * Item ids of all kinds of pets that the player has ever had. `gifts` contains the kinds whose reward the player has
   * claimed.
   */
  found: readonly number[];
  gifts: readonly number[];
  /** Ids of the activated pages of the pet book. Each page strengthens all partners. */
  entries: readonly number[];
  /** Whether the last injection, an upgrade with soul stones, raised the pet's soul level. */
  hasNewSoul: boolean;
  readonly pools: DrawPools;
  lotteryBoxCount: number;
}

const TICKETS_FOR_TEN = 10;

/** The player's pets, the pet book and the egg lottery. */
export class PetProxy extends StateProxy<Pets> {
  static override readonly NAME: string = 'PetProxy';
  declare static readonly re: PetProxy;
  /** Id of the egg lottery. `lotteryPoolId` is the id of its prize pool with the rarest prizes, the golden pets. */
  static readonly lotteryId = 4;
  static readonly lotteryPoolId = 405;

  protected fresh(): Pets {
    return {
      pets: new Companions(),
      found: [],
      gifts: [],
      entries: [],
      hasNewSoul: false,
      pools: new DrawPools(),
      lotteryBoxCount: 0,
    };
  }

  override onRegister(): void {
    requestOnItemChange(this, eITEM_TYPE.pet, this.requestPetInfo);
    AppFacade.it.listen(this, { [CmdCode.TalentReset]: ({ pet }) => this.updatePet(pet) });
  }

  override clear(): void {
    clock.clearAll(this);
    super.clear();
  }

  requestPetInfo = () =>
    request(CmdCode.PetInfo, null, ({ petInfos, petRefIds, giftPetRefIds, bookRefIds }) => {
      this.state.pets.fill(petInfos);
      Object.assign(this.state, { found: petRefIds, gifts: giftPetRefIds, entries: bookRefIds });
    });

  requestPetLevelUp = (uniqueId: Id, targetLevel: number) =>
    request(CmdCode.PetLevelUp, { uniqueId, targetLevel }, ({ level }) => this.change(uniqueId, { level }));

  requestPetInject = (uniqueId: Id, count: number) =>
    request(CmdCode.PetInject, { uniqueId, count }, ({ injectionInfo }) => {
      const before = this.getPetInfoByUniqueId(uniqueId)?.injectionInfo?.level ?? 0;
      this.state.hasNewSoul = (injectionInfo?.level ?? 0) > before;
      this.change(uniqueId, { injectionInfo });
    });

  requestPetBreak = (uniqueId: Id) =>
    request(CmdCode.PetBreak, { uniqueId }, ({ breakLevel, deletePets }) => {
      this.change(uniqueId, { breakLevel });
      this.state.pets.drop(deletePets);
    });

  requestPetReset = (uniqueId: Id) => request(CmdCode.PetReset, { uniqueId }, ({ petInfo }) => this.updatePet(petInfo));

  requestPetPutOnOrTakeOff = (talentRefId: number, uniqueId: Id, operatorType: boolean) =>
    request(CmdCode.PetPutOnOrTakeOff, { talentRefId, uniqueId, operatorType }, (answer) => {
      this.state.pets.hand(answer.talentRefId, answer.uniqueId, answer.operatorType, (talent, pet) =>
        TalentProxy.re.updateTalentPet(talent, pet),
      );
      refreshPartnerStrength();
    });

  requestPetSale = (uniqueId: readonly Id[]) =>
    request(CmdCode.PetSale, { uniqueId: uniqueId.map(longToNumber) }, () => this.state.pets.drop(uniqueId));

  requestPetGift = (refId: number) =>
    request(CmdCode.PetGift, { refId }, () => {
      this.state.gifts = [...this.state.gifts, refId];
    });

  requestPetActive = (refId: number) =>
    request(CmdCode.PetActive, { refId }, () => {
      this.state.entries = [...this.state.entries, refId];
      refreshPartnerStrength();
    });

  /** Updates a pet from a message that contains its complete record. */
  updatePet(pet: Pet | null | undefined): void {
    if (pet) this.change(pet.uniqueId, pet);
  }

  private change(id: Id, news: Partial<Pet>): void {
    const pet = this.getPetInfoByUniqueId(id);
    if (!pet) return;
    copyFields(pet, news);
    if (pet.talentRefId > 0) refreshPartnerStrength(pet.talentRefId);
  }

  getPetInfoByUniqueId = (id: Id): Pet | null => this.state.pets.get(id);
  getPetInfoByTalentId = (talent: number): Pet | null => this.state.pets.of(talent);
  getAllPet = (): Pet[] => this.state.pets.all;
  /** Pets to choose from for a partner, including those of other partners. */
  getPetList = (_talent: number): Pet[] => this.getAllPet();
  /**
   * Pets that have a partner, or pets without a partner if `isWorn` is false. Sorted by rarity, so that upgrades don't
   * change the order.
   */
  getWearPet(isWorn: boolean): Pet[] {
    const orderOf = ({ itemRefId }: Pet): number => PetRefMgr.it.getPetRefById(itemRefId)?.order ?? 0;
    return this.getAllPet()
      .filter(({ talentRefId }) => talentRefId > 0 === isWorn)
      .sort((a, b) => orderOf(b) - orderOf(a) || a.itemRefId - b.itemRefId);
  }
  getUnclaimedPetList = (): Pet[] => this.getWearPet(false);
  hasUnclaimedPet = (): boolean => this.getUnclaimedPetList().length > 0;
  getNearbyPet = (pet: Pet, step: number, isWorn: boolean): Pet => nextInCycle(this.getWearPet(isWorn), pet, step);

  getPetOwner(id: Id): TalentInfoVO | null {
    return TalentProxy.re.getTalentInfoVO(this.getPetInfoByUniqueId(id)?.talentRefId ?? 0);
  }

  isHaveStrongerPet(id: Id): boolean {
    const own = this.getPetInfoByUniqueId(id);
    const power = own ? rules.power(own.itemRefId, own) : 0;
    return this.getUnclaimedPetList().some((one) => rules.power(one.itemRefId, one) > power);
  }

  /** Whether a pet has no owner and no upgrades. Only such pets can be sold, or spent on the stars of another pet. */
  isIdlePet = rules.isIdle;
  getAllIdlePet = (): Pet[] => this.getAllPet().filter(rules.isIdle);
  getIdlePetNum = (kind: number): number => this.getAllIdlePet().filter(({ itemRefId }) => itemRefId === kind).length;

  /** Number of pets of the kind `material` that the player can spend on a star of `pet`. Doesn't count `pet` itself. */
  getMaterialNum(pet: rules.Pet, material: number): number {
    const isItself = pet.itemRefId === material && rules.isIdle(pet);
    return ItemUtils.getResItemNum(material) - Number(isItself);
  }

  /**
   * Whether all attributes have reached the limit of the pet's soul level. Then the next upgrade with a soul stone
   * raises the soul level, if the pet's level is high enough (`isInjectUpNeedUpgradeLevelEnough`).
   */
  isInjectNeedAttrFull = (pet: Pet): boolean => rules.injectableAttributes(pet).length === 0;
  isInjectUpNeedUpgradeLevelEnough = (pet: Pet): boolean => pet.level >= (rules.soulOf(pet)?.needLevel ?? 0);
  isInjectLevelMax = (pet: Pet): boolean => (pet.injectionInfo?.level ?? 0) >= rules.maxSoulLevel(pet.itemRefId);
  isBreakLevelMax = (pet: Pet): boolean => pet.breakLevel >= rules.maxPetStars(pet.itemRefId);

  get hasNewSoul(): boolean {
    return this.state.hasNewSoul;
  }

  getPetAttributionVO(talent: number): FightAttributionVO {
    const pet = this.getPetInfoByTalentId(talent);
    return attributeSet(pet ? rules.petBonuses(pet) : []);
  }

  /** Bonuses of all activated pages of the pet book. They count for every partner. */
  getBookAttributionVO = (): FightAttributionVO => sumAttributes(rules.petBookEffects(this.state.entries));

  // `getPetIsGet` returns true if the player has ever had a pet of this kind.

  getPetIsGet = (kind: number): boolean => this.state.found.includes(kind);
  getPetIsActive = (kind: number): boolean => this.getPetIsGet(kind);
  getPetIsGetActiveGift = (kind: number): boolean => this.state.gifts.includes(kind);
  isPetCanActive = (kind: number): boolean => this.getPetIsActive(kind) && !this.getPetIsGetActiveGift(kind);
  hasAnyPetCanActive = (): boolean => this.state.found.some(this.isPetCanActive);

  getBookIsActive = (entry: number): boolean => this.state.entries.includes(entry);
  getBookCanActive = (entry: number): boolean => {
    const row: PetBookRef | null = PetBookRefMgr.it.getPetRefById(entry);
    return !!row && !this.getBookIsActive(entry) && row.petId.every(this.getPetIsGet);
  };
  isBookCanActive = this.getBookCanActive;
  hasAnyBookCanActive = (): boolean => PetBookRefMgr.it.getAllRefs().some(({ refId }) => this.getBookCanActive(refId));

  /** Whether the player has enough fragments to combine them into a pet. */
  hasPetFragmentCanCombine(fragment: ItemVO): boolean {
    const row = fragment.getItemConfig();
    const recipe = row && ItemProxy.re.getItemComposeRef(row);
    return !!recipe && ItemUtils.isCostEnough(recipe.consumeGoods);
  }

  requestPetLotteryInfo = () => this.state.pools.ask(PetProxy.lotteryId);

  async requestPetLottery(costType: WishTreeCostType): Promise<CmdWishTreeRspMsg> {
    const answer = await this.state.pools.draw(PetProxy.lotteryId, costType);
    this.state.lotteryBoxCount += costType === WishTreeCostType.TenSummon ? 10 : 1;
    return answer;
  }

  /** Prizes of an egg lottery draw, without the points that the player gets for each egg. */
  getLotteryReward({ reward }: CmdWishTreeRspMsg): ItemVO[] {
    const points = ItemUtils.design2itemList(PoolInfoRefMgr.it.getPoolInfoRefById(PetProxy.lotteryId)?.point);
    return ItemUtils.server2itemList(reward).filter(
      ({ itemRefId }) => !points.some((point) => point.itemRefId === itemRefId),
    );
  }

  /** Server time of the next free egg, in milliseconds. Far in the future until the server has sent this time. */
  getLotteryFreeTime = (): number => this.state.pools.freeTime(PetProxy.lotteryId) ?? Number.MAX_SAFE_INTEGER;
  hasPetFreeLottery = (): boolean => this.state.pools.isFree(PetProxy.lotteryId);
  /** Number of eggs that the player has opened in the lottery since the last golden pet. */
  getLotteryCount = (): number => this.state.pools.countOf(PetProxy.lotteryId, PetProxy.lotteryPoolId);
  get lotteryBoxCount(): number {
    return this.state.lotteryBoxCount;
  }
  /** Number of eggs until a golden pet is guaranteed. */
  getDrawsToSure = (): number =>
    this.state.pools.drawsToSure(PetProxy.lotteryId, PoolRefMgr.it.getPoolRefById(PetProxy.lotteryPoolId));
  hasTenTicket = (): boolean => ItemUtils.getResItemNum(eCURRENCY_INITIAL_TYPE.PET_TICKET) >= TICKETS_FOR_TEN;
}
