import { ItemUtils } from '#data/item/ItemUtils';
import { FightUtil } from '#features/partners/fight/FightUtil';
import { FightProxy } from '#features/story/battle/FightProxy';
import { MathUtil } from '#framework/util/MathUtil';
import { PathUtil } from '#framework/util/PathUtil';
import type { ItemBox } from '#kit/item/ItemBox';
import { ClimbingRewardAndMonsterItemUI } from '#ui/climbing/item/ClimbingRewardAndMonsterItem';
import type { ClimbingVO, TowerFloor } from '../../ClimbingVO';

/** Maximum scale of a floor's treasure list, and its overlap with the plate below the list, in pixels. */
const [MAX_REWARD_SCALE, PLATE_OVERLAP] = [0.8, 12];
const POWER = { enough: '#1ba318', short: '#ff2635' };

/** Floor of the tower, with its rivals or treasures. */
export class ClimbingRewardAndMonsterItem extends ClimbingRewardAndMonsterItemUI {
  setData(tower: ClimbingVO, floor: TowerFloor | undefined): void {
    this.boxChallenge.visible = floor !== undefined;
    if (!floor) return;
    const { monsterRefId: group, refId, reward } = floor;
    const isTaken = tower.isClimbing(refId);
    this.imgChallenge.skin = `ui/climbing/${isTaken ? 'xshd_05' : 'xshd_06'}.png`;
    this.showRivals(group, tower.monsterFight(group));
    this.listReward.renderHandler = (box: ItemBox) => box.showGive(isTaken);
    this.listReward.array = ItemUtils.design2itemList(reward);
    const scale = Math.min(MAX_REWARD_SCALE, this.boxChallenge.width / this.listReward.width);
    this.listReward.scale(scale);
    this.listReward.y = this.imgChallenge.y + PLATE_OVERLAP - this.listReward.height * scale;
  }

  private showRivals(group: number, power: number): void {
    const [leader, other] = group > 0 ? FightProxy.re.getEnemyList(group) : [];
    this.imgChallengePlayer.skin = leader ? PathUtil.getPaintingFigure(leader.talentId) : '';
    this.imageMonster.skin = other ? PathUtil.getPaintingFigure(other.talentId) : '';
    this.imgPower.visible = leader !== undefined;
    this.labPower.text = MathUtil.brief(power);
    this.labFight.color = this.labPower.color = FightUtil.getTotalTalentPower() >= power ? POWER.enough : POWER.short;
  }
}
