import { ItemUtils } from '#data/item/ItemUtils';
import type { ItemVO } from '#data/item/ItemVO';
import { TalentSkillVO } from '#features/partners/talent/TalentInfoVO';
import { type TalentRef, TalentRefMgr } from '#features/partners/talent/TalentRefs';
import { CmdTalentSkillType } from '#protocol/net';
import type { BigFourTalentExchangeRef } from './BigFourRefs';

const { makeMoneySkill, buildingSkill, passiveSkill, battleSkill, onBattleSkill } = CmdTalentSkillType;

/** Partner that the player can get in exchange for tokens. */
export class BigFourItemVO {
  constructor(private readonly row: BigFourTalentExchangeRef) {}

  getBigFourTalentExchangeRef = (): BigFourTalentExchangeRef => this.row;

  get talent(): TalentRef {
    const [reward] = ItemUtils.design2itemList(this.row.reward);
    return TalentRefMgr.it.getTalentRefById(reward?.itemRefId ?? 0)!;
  }

  get cost(): ItemVO {
    return ItemUtils.design2itemList(this.row.cost)[0]!;
  }

  isCostEnough = (): boolean => ItemUtils.isCostEnough(this.row.cost);

  /** Skills that the partner starts with. */
  getSkills(): TalentSkillVO[] {
    const { talent } = this;
    const all = [
      [talent.makeMoneySkill, makeMoneySkill],
      [talent.buildingMoneySkillId, buildingSkill],
      [talent.passiveSkill, passiveSkill],
      [talent.battleSkill, battleSkill],
      [talent.onBattleSkill, onBattleSkill],
    ] as const;
    return all.flatMap(([id, type]) => (id ? new TalentSkillVO(id, type) : []));
  }
}
