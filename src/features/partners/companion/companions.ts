import { ItemRefMgr } from '#data/ref/tables/ItemRefs';
import { clock } from '#engine/Clock';
import { FightUtil } from '#features/partners/fight/FightUtil';
import { TalentProxy } from '#features/partners/talent/TalentProxy';
import { AppFacade } from '#framework/facade/AppFacade';
import { retryRequest } from '#framework/net/retryRequest';
import { KeyedList } from '#framework/util/KeyedList';
import { longToNumber } from '#framework/util/longToNumber';
import { CmdCode } from '#protocol/codes';

type Id = number | bigint;

/** Vehicle or pet. A partner can have one of each. */
interface Companion {
  readonly uniqueId: Id;
  talentRefId: number;
}

/** Copies all fields of `news` into the record, including defaults for fields that the server left out. */
export function copyFields<C extends object>(record: C, news: Partial<C>): C {
  for (const name in news) record[name] = news[name] as C[typeof name];
  return record;
}

/** The player's vehicles or pets. Updates change the existing objects, because views keep references to them. */
export class Companions<C extends Companion> {
  private readonly records = new KeyedList<C>(({ uniqueId }) => longToNumber(uniqueId));

  get all(): C[] {
    return this.records.all;
  }

  get(id: Id): C | null {
    return this.records.get(longToNumber(id)) ?? null;
  }

  /** Vehicle or pet of a partner. */
  of(talent: number): C | null {
    return (talent > 0 && this.all.find(({ talentRefId }) => talentRefId === talent)) || null;
  }

  /** Replaces the list of vehicles or pets. Updates their existing objects, because views keep references to them. */
  fill(records: readonly C[]): void {
    this.records.fill(records.map((record) => copyFields(this.get(record.uniqueId) ?? record, record)));
  }

  drop(ids: readonly Id[]): void {
    this.records.drop(ids.map(longToNumber));
  }

  /**
   * Gives a vehicle or pet to a partner, or takes it away if `isGiven` is false. The partner's previous vehicle or pet
   * becomes free. `link` is called for each partner whose vehicle or pet changes, with the new id, or 0 for none.
   */
  hand(talent: number, id: Id, isGiven: boolean, link: (talent: number, id: Id) => void): void {
    const before = this.of(talent);
    if (before) before.talentRefId = 0;
    const record = isGiven ? this.get(id) : null;
    if (record) {
      if (record.talentRefId > 0) link(record.talentRefId, 0);
      record.talentRefId = talent;
    }
    link(talent, isGiven ? id : 0);
  }
}

/** Finds the list entry `step` positions after `one`. Continues at the other end of the list if necessary. */
export function nextInCycle<C>(list: readonly C[], one: C, step: number): C {
  const at = list.indexOf(one);
  return (at < 0 ? list[0] : list[(at + step + list.length) % list.length]) ?? one;
}

/** Recalculates the attributes of a partner, or of all partners if `talent` is 0. Then notifies the views. */
export function refreshPartnerStrength(talent = 0): void {
  FightUtil.changeProfit(() => {
    const changed = talent ? [talent] : TalentProxy.re.getTalentRefIds();
    for (const id of changed) FightUtil.forgetTalent(id);
  });
}

/** Calls `ask` to refresh data whenever the player gains or spends items of a type, at most once per frame. */
export function requestOnItemChange(owner: object, type: number, ask: () => Promise<unknown>): void {
  AppFacade.it.listen(owner, {
    [CmdCode.ItemBc](ids) {
      if (ids.some((id) => ItemRefMgr.it.getItemRef(id)?.type === type)) clock.frameOnce(1, owner, retryRequest, [ask]);
    },
  });
}
