import { playerIdentityRef, playerLevelRef } from '#data/ref/tables/tables';
import {
  buildingFurnitureRef,
  buildingRef,
  dollarRewardRef,
  industryLevelRef,
} from '#features/business/building/tables';
import { maxSkillLevel } from '#features/partners/talent/SkillRules';
import { talentRef, talentStarRef } from '#features/partners/talent/tables';
import { zodiacPointEffectRef, zodiacPointRef } from '#features/partners/zodiac/tables';
import { stageRef } from '#features/story/mainline/tables';
import { mainTaskRef } from '#features/town/task/tables';
import { CmdItemType } from '#protocol/net';
import { items } from '../kit/goods';
import { addPartner, recalculatePower, talentsOf } from '../kit/partners';
import { loadRows } from '../kit/tables';
import type { Player } from '../Player';

const all = <T>(ids: readonly number[], value: T): Record<number, T> =>
  Object.fromEntries(ids.map((id) => [id, value]));
const idsOf = (some: readonly { readonly refId: number }[]): number[] => some.map(({ refId }) => refId);

/** Completes all content that has an end: shops, furniture, main tasks, the story, clothes, partners and the zodiac. */
export function finishAllContent(player: Player): void {
  const { record } = player;
  const begin = (feature: string, state: object): void => {
    record.features[feature] = { ...record.features[feature], ...state };
  };
  const levels = loadRows(playerLevelRef);
  Object.assign(record, { level: levels.length, identityRefId: loadRows(playerIdentityRef).length });
  const workers = levels.at(-1)!.maxWorkerNum;
  begin('street', {
    shops: all(idsOf(loadRows(buildingRef)), { level: loadRows(industryLevelRef).length, workers }),
    target: loadRows(dollarRewardRef).length + 1,
  });
  begin('furniture', { owned: all(idsOf(loadRows(buildingFurnitureRef)), 1) });
  begin('tasks', {
    claimed: all(
      loadRows(mainTaskRef).map(({ id }) => id),
      true,
    ),
  });
  begin('story', { stage: loadRows(stageRef).at(-1)!.stageRefId, step: Number.POSITIVE_INFINITY });
  const sky: Record<number, Record<number, number>> = {};
  for (const { refId, pointRefId, effectId } of loadRows(zodiacPointRef)) {
    (sky[refId] ??= {})[pointRefId] = loadRows(zodiacPointEffectRef).by('refId', effectId).length - 1;
  }
  begin('zodiac', sky);
  for (const { refId, type } of items) if (type === CmdItemType.clothing) record.items[refId] = 1;
  for (const { available, talentId } of loadRows(talentRef)) if (available) addPartner(player, talentId);
  for (const talent of talentsOf(player)) {
    const { maxLevel, starLvId } = loadRows(talentRef).get(talent.talentRefId!)!;
    const last = loadRows(talentStarRef).by('refId', starLvId).at(-1)!;
    Object.assign(talent, { level: maxLevel, star: last.star, starRefId: last.lv, bookLevel: last.star });
    for (const skill of talent.skillInfos!) skill.level = maxSkillLevel(talent, skill.skillType!);
  }
  recalculatePower(player);
}
