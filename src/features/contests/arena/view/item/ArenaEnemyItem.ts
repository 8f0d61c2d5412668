import { ease } from '#engine/ease';
import { clearTweens, tween } from '#engine/Tween';
import { FriendUtil } from '#features/people/friend/FriendUtil';
import { Language } from '#framework/Language';
import { MathUtil } from '#framework/util/MathUtil';
import { PathUtil } from '#framework/util/PathUtil';
import { StringUtil } from '#framework/util/StringUtil';
import { ArenaEnemyItemUI } from '#ui/arena/item/ArenaEnemyItem';
import type { ArenaPlayerVO } from '../../ArenaPlayerVO';
import { ArenaProxy } from '../../ArenaProxy';
import { UNRANKED } from '../../ArenaRules';
import { hourlyIncomeOf } from '../../income';
import { startArenaChallenge, startFastArenaChallenges } from '../../tickets';
import { galleryIcon } from '../lotus';

const COMES_MS = 500;
const STEP_MS = 40;

/** List item for an opponent in the arena, with the buttons that start challenges. */
export class ArenaEnemyItem extends ArenaEnemyItemUI {
  private opponent: ArenaPlayerVO | null = null;

  constructor() {
    super();
    this.btnFast.on('click', this, (tap) => this.opponent && startFastArenaChallenges(tap, this.opponent.playerId));
    this.imgBattle.on('click', this, (tap) => this.opponent && startArenaChallenge(tap, this.opponent.playerId));
  }

  set dataSource(opponent: ArenaPlayerVO) {
    this.setData(opponent);
  }

  setData(opponent: ArenaPlayerVO): void {
    this.opponent = opponent;
    const { playerId, currRank, ref, nickname, power, playerPersonality, avatarRefId } = opponent;
    const income = hourlyIncomeOf(currRank);
    const isBelow = (ArenaProxy.re.vo?.currRank ?? UNRANKED) < currRank;
    // Generated opponents have negative ids and no player profile.
    this.imgSpeaker.clickHandler = playerId > 0 ? () => FriendUtil.showPlayerDetailView(playerId) : null;
    this.imgSpeaker.skin = PathUtil.getArenaSpeaker(avatarRefId);
    this.uiHead.setData(playerPersonality);
    this.uiHead.leadTo(playerId);
    this.lbName.text = nickname;
    this.lbRank.text = StringUtil.format(Language.arenaPlace, currRank);
    this.lbPower.text = `${Language.y50} ${MathUtil.brief(power)}`;
    this.imgRank.skin = ref ? galleryIcon(ref) : '';
    this.img.skin = income?.getItemIcon() ?? '';
    this.lblNum.text = `${income?.count ?? 0}/${Language.p149}`;
    this.btnFast.visible = isBelow;
    this.imgBattle.visible = !isBelow;
  }

  /** Slides the item in from the left if `animate` is set. Items with a higher `index` start later. */
  showAnimation(index: number, animate: boolean): void {
    const { boxContent } = this;
    clearTweens(boxContent);
    boxContent.x = animate ? -this.width : 0;
    boxContent.alpha = animate ? 0 : 1;
    if (animate) tween(boxContent, { x: 0, alpha: 1 }, COMES_MS, { ease: ease.quadOut, delay: index * STEP_MS });
  }
}
