import { ItemRefMgr } from '#data/ref/tables/ItemRefs';
import { clock } from '#engine/Clock';
import { FightUtil } from '#features/partners/fight/FightUtil';
import { TalentProxy } from '#features/partners/talent/TalentProxy';
import { AppFacade } from '#framework/facade/AppFacade';
import { retryRequest } from '#framework/net/retryRequest';
import { Keyed } from '#framework/util/Keyed';
import { longToNumber } from '#framework/util/longToNumber';
import { CmdCode } from '#protocol/codes';

type Id = number | bigint;

/** What a partner can have: one vehicle, and one pet. */
interface Companion {
  readonly uniqueId: Id;
  talentRefId: number;
}

/** Takes over what news tells: all of a message, whose own properties lack the fields that the server left out. */
export function renew<C extends object>(record: C, news: Partial<C>): C {
  for (const name in news) record[name] = news[name] as C[typeof name];
  return record;
}

/** Records by their unique id, which may come as a number or a long one. Views hold them: news changes them in place. */
export class Companions<C extends Companion> {
  private readonly records = new Keyed<C>(({ uniqueId }) => longToNumber(uniqueId));

  get all(): C[] {
    return this.records.all;
  }

  get(id: Id): C | null {
    return this.records.get(longToNumber(id)) ?? null;
  }

  /** Of a partner. */
  of(talent: number): C | null {
    return (talent > 0 && this.all.find(({ talentRefId }) => talentRefId === talent)) || null;
  }

  /** Forgets what is not among them. */
  fill(records: readonly C[]): void {
    this.records.fill(records.map((record) => renew(this.get(record.uniqueId) ?? record, record)));
  }

  drop(ids: readonly Id[]): void {
    this.records.drop(ids.map(longToNumber));
  }

  /**
   * A partner has it now, or gives it back. Whoever had it before has none, and what she had is free. `link` tells her
   * record.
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

/** The one before or after another; after the last comes the first. */
export function around<C>(list: readonly C[], one: C, step: number): C {
  const at = list.indexOf(one);
  return (at < 0 ? list[0] : list[(at + step + list.length) % list.length]) ?? one;
}

/** Something that makes a partner stronger is different now; 0 for all of them. */
export function tellStrength(talent = 0): void {
  FightUtil.changeProfit(() => {
    const changed = talent ? [talent] : TalentProxy.re.getTalentRefIds();
    for (const id of changed) FightUtil.forgetTalent(id);
  });
}

/** Asks for the records once a frame, however many things of a type were gained or spent in it. */
export function askAfterNews(owner: object, type: number, ask: () => Promise<unknown>): void {
  AppFacade.it.listen(owner, {
    [CmdCode.ItemBc](ids) {
      if (ids.some((id) => ItemRefMgr.it.getItemRef(id)?.type === type)) clock.frameOnce(1, owner, retryRequest, [ask]);
    },
  });
}
