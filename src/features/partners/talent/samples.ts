import { ItemVO } from '#data/item/ItemVO';
import { TalentBookMgr, type TalentBookVO } from './TalentBookMgr';
import { TalentInfoVO } from './TalentInfoVO';
import { TalentProxy } from './TalentProxy';
import type { RebuildArgs } from './view/TalentRebuildDialog';

const LI = 101;
const LU = 104;
const XIE = 116;
const record = { talentRefId: LI, level: 30, star: 3, starRefId: 15, skillInfos: [], trainingInfo: [] };
const li = (): TalentInfoVO => TalentInfoVO.from(record);

/**
 * Returns the id of one of the player's partners, as a view's argument. If the player doesn't have this partner yet,
 * adds the partner first: some views show only the player's own partners.
 */
function ownedPartner(): readonly [talent: number] {
  if (!TalentProxy.re.getTalentInfoVO(LI)) TalentProxy.re.updateTalentOnBattle(record);
  return [LI];
}

function partnerWithAureoles(): TalentInfoVO {
  const aureole = [
    { refId: 1, level: 5 },
    { refId: 2, level: 3 },
  ];
  if (!TalentProxy.re.getTalentInfoVO(LU)) {
    TalentProxy.re.updateTalentOnBattle({ talentRefId: LU, level: 80, star: 5, starRefId: 25, aureole });
  }
  return TalentProxy.re.getTalentInfoVO(LU)!;
}

/**
 * Gives the player a partner with `star` stars and `proficiencyLevel` lit points on the star maps. Returns the
 * partner's id as a view's argument.
 */
function partnerWithStarMaps(star: number, proficiencyLevel: number): readonly [talent: number] {
  TalentProxy.re.updateTalentOnBattle({ talentRefId: XIE, level: 80, star, starRefId: 5 * star, proficiencyLevel });
  return [XIE];
}

const pageOf = (talent: number): TalentBookVO =>
  TalentBookMgr.ins()
    .getTalentsOfCountry(1)
    .find(({ talentRefId }) => talentRefId === talent)!;

export const sampleViewArguments = {
  AttributeDialog: () => ownedPartner()[0],
  TalentAppointmentDispatchDialog: (): readonly [TalentInfoVO[]] => [[li()]],
  TalentAureoleDialog: (): readonly [TalentInfoVO] => [partnerWithAureoles()],
  TalentBattleInfoDialog: ownedPartner,
  TalentBookImgView: () => 1,
  TalentBookLookDialog: (): readonly [TalentBookVO] => [pageOf(LI)],
  TalentBookUpDialog: (): readonly [TalentBookVO] => [pageOf(LI)],
  TalentDetailedView: () => [107],
  TalentFettersDialog: () => [li()],
  TalentFurtherDialog: ownedPartner,
  TalentFurtherSucDialog: () => [li()],
  TalentGetDialog: () => [LI],
  TalentPotentialPreviewDialog: ownedPartner,
  TalentPotentialView: ownedPartner,
  'TalentPotentialView:full': () => partnerWithStarMaps(10, 32),
  'TalentPotentialView:locked': () => partnerWithStarMaps(5, 24),
  TalentRebuildDialog: (): RebuildArgs => ({ refund: [new ItemVO(100005, 3828)], confirm: () => {} }),
  TalentStarAddDialog: () => ownedPartner()[0],
  TalentTrainingDialog: ownedPartner,
  TalentTrainingUseItemDialog: () => ownedPartner() && ([211303] as const),
};
