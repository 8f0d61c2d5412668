import { FriendUtil } from '#features/people/friend/FriendUtil';
import { PosedFigure } from '#features/wardrobe/dress/PosedFigure';
import { Language } from '#framework/Language';
import { trackTap } from '#kit/dialog/trackTap';
import { AccountManager } from '#platform/login/AccountManager';
import type { CmdSpokesmanRankInfo } from '#protocol/net';
import { SpokesmanItemUI } from '#ui/spokesman/item/SpokesmanItem';
import { showSpokesmanTitle } from '../showSpokesmanTitle';

/** Last rank with an animated figure. Lower ranks show small still pictures. */
const LAST_ANIMATED_RANK = 3;

/** Step of the staircase that shows one of the top players in the wealth ranking. */
export class SpokesmanItem extends SpokesmanItemUI {
  private readonly figure = new PosedFigure(this.boxRole);
  private place = 0;
  private row: CmdSpokesmanRankInfo | null = null;

  constructor() {
    super();
    this.boxRole.on('click', this, this.openCard);
  }

  setScale(place: number): void {
    this.place = place;
    this.labRank.text = place;
    showSpokesmanTitle(this.titleImg, this.lbTitle, place);
  }

  /** Shows a player on this step of the staircase. Resolves when the player's figure is dressed. */
  async setData(row: CmdSpokesmanRankInfo): Promise<void> {
    this.row = row;
    const { clothingRefIds = [], playerName = '', serverId = 0 } = row.playerInfo ?? {};
    const isNeighbour = serverId === AccountManager.it.getLoginServer()?.id;
    this.lbName.text = isNeighbour ? playerName : `[S${serverId}]${playerName}`;
    this.lbWealth.text = Number(row.score);
    this.wealthImg.visible = true;
    this.imgEmpty.visible = clothingRefIds.length === 0;
    if (clothingRefIds.length > 0) await this.figure.pose(clothingRefIds, this.place <= LAST_ANIMATED_RANK);
    else this.figure.leave();
  }

  /** Shows the rank as vacant. */
  reset(): void {
    this.row = null;
    this.figure.leave();
    this.imgEmpty.visible = true;
    this.wealthImg.visible = false;
    this.lbName.text = Language.zz54;
  }

  private openCard(): void {
    const { playerId = 0, serverId = 0, clothingRefIds = [] } = this.row?.playerInfo ?? {};
    if (clothingRefIds.length === 0) return;
    trackTap(this.boxRole, 'OtherPlayerDescDialog');
    FriendUtil.showPlayerDetail(playerId, serverId);
  }
}
