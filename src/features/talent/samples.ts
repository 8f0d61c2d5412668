import { ItemVO } from '#data/item/ItemVO';
import { eRetouchType } from '#framework/enums/talents';
import { TalentInfoVO } from './TalentInfoVO';
import { TalentProxy } from './TalentProxy';
import type { RebuildArgs } from './view/TalentRebuildDialog';

const LI = 101;
const record = { talentRefId: LI, level: 30, star: 3, starRefId: 15, skillInfos: [], trainingInfo: [] };
const li = (): TalentInfoVO => TalentInfoVO.from(record);

/** She is there as long as the client runs: some views show only who has joined. */
function joined(): readonly [talent: number] {
  if (!TalentProxy.re.getTalentInfoVO(LI)) TalentProxy.re.updateTalentOnBattle(record);
  return [LI];
}

export const samples = {
  TalentAppointmentDispatchDialog: (): readonly [TalentInfoVO[]] => [[li()]],
  TalentBattleInfoDialog: joined,
  TalentDetailedView: () => [107],
  TalentFettersDialog: () => [li()],
  TalentFurtherDialog: joined,
  TalentFurtherSucDialog: () => [li()],
  TalentGetDialog: () => [LI],
  TalentRebuildDialog: (): RebuildArgs => [eRetouchType.talent, [new ItemVO(100005, 3828)], () => {}],
  TalentStarAddDialog: () => joined()[0],
};
