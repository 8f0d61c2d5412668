import { ItemUtils } from '#data/item/ItemUtils';
import { ease } from '#engine/ease';
import type { Node } from '#engine/Node';
import { tween } from '#engine/Tween';
import { DressHelper } from '#features/wardrobe/dress/DressHelper';
import { type EventHandlers, onAny } from '#framework/facade/EventMap';
import { gameHooks } from '#framework/hooks';
import { Language } from '#framework/Language';
import { view } from '#framework/view/view';
import { submit } from '#kit/view/tap';
import { CmdCode } from '#protocol/codes';
import type {
  CmdFashionCompetitionLikeRspMsg,
  CmdFashionCompetitionPlayer,
  CmdFashionCompetitionQueryRspMsg,
} from '#protocol/net';
import { FashionCompetitionLikeViewUI } from '#ui/fashionCompetition/FashionCompetitionLikeView';
import { FashionCompetitionProxy, LIKE_ITEM, LikeType } from '../FashionCompetitionProxy';
import { FashionCompetitionRefMgr, FashionCompetitionRoundRefMgr } from '../FashionCompetitionRefs';
import { playLikeEffect } from './playLikeEffect';

const SLIDE_MS = 400;
const FADE_MS = 100;

/** Shows the outfits of two anonymous players, of which the player can like one. Their names appear afterwards. */
export class FashionCompetitionLikeView extends view(FashionCompetitionLikeViewUI)<readonly [round: number]> {
  private canLike = false;
  /** Number of received pairs of outfits. Used to discard a pair that finishes loading after a newer pair. */
  private pairs = 0;

  protected override listens(): EventHandlers {
    return {
      // Close when a new round begins: the title is outdated, and likes haven't opened yet.
      [CmdCode.FashionCompetitionInfo]: ({ round }) => {
        if (round !== this.args[0]) this.destroy();
      },
      [CmdCode.FashionCompetitionQuery]: (pair) => void this.showPair(pair),
      [CmdCode.FashionCompetitionLike]: (answer) => {
        if (answer.type === LikeType.pair) this.showOwners(answer);
      },
      ...onAny(
        [CmdCode.FashionCompetitionLikeReward, CmdCode.ItemBc, CmdCode.VipBuyModuleChallengeCount],
        this.showCounts,
      ),
    };
  }

  private get sides() {
    const { ui } = this;
    return [
      { side: ui.side0, button: ui.btnLike0 },
      { side: ui.side1, button: ui.btnLike1 },
    ] as const;
  }

  protected override onInitUI(): void {
    const row = FashionCompetitionRoundRefMgr.it.getFashionCompetitionRoundRefRefById(this.args[0]);
    if (!row) {
      this.destroy();
      return;
    }
    this.setTitle(row.title);
    for (const [place, { button }] of this.sides.entries()) {
      button.label = Language.fc08;
      button.clickHandler = () => this.like(place);
    }
    this.hidePair();
    this.showCounts();
    void FashionCompetitionProxy.re.sendCmdFashionCompetitionQueryReqMsg();
  }

  private showCounts(): void {
    this.ui.viewCount.setData(FashionCompetitionProxy.re.totalLikeCount);
  }

  private enableLikes(can: boolean): void {
    this.canLike = can;
    for (const { button } of this.sides) button.gray = !can;
  }

  private hidePair(): void {
    for (const { side, button } of this.sides) {
      side.visible = false;
      side.imgName.visible = false;
      button.visible = false;
    }
  }

  private async showPair({ clothingRefId1, clothingRefId2 }: CmdFashionCompetitionQueryRspMsg): Promise<void> {
    const { ui } = this;
    const pair = ++this.pairs;
    const isPair = clothingRefId1.length > 0 && clothingRefId2.length > 0;
    this.enableLikes(false);
    ui.box3q.visible = false;
    ui.boxNone.visible = !isPair;
    this.hidePair();
    if (!isPair) return;
    await Promise.all([dress(ui.boxFemale0, clothingRefId1), dress(ui.boxFemale1, clothingRefId2)]);
    if (pair !== this.pairs || ui.destroyed) return;
    for (const [place, { side, button }] of this.sides.entries()) {
      side.visible = true;
      button.visible = true;
      side.sway.from({ x: (place === 0 ? -1 : 1) * side.width }, SLIDE_MS, ease.expoInOut);
    }
    this.enableLikes(true);
  }

  private like(place: number): void {
    if (!this.canLike) gameHooks.showTips(Language.fc12);
    else if (ItemUtils.getResItemNum(LIKE_ITEM) < 1) gameHooks.showTips(Language.fc16);
    else {
      const { button } = this.sides[place]!;
      void submit(button, () => FashionCompetitionProxy.re.sendCmdFashionCompetitionLikeReqMsg(LikeType.pair, place));
    }
  }

  /** Shows the names and scores of the two players whose entries were compared, and a thank-you for the like. */
  private showOwners({ player1, player2, targetId }: CmdFashionCompetitionLikeRspMsg): void {
    const { ui } = this;
    this.enableLikes(false);
    this.showCounts();
    this.showOwner(0, player1);
    this.showOwner(1, player2);
    const { side } = this.sides[targetId === player1?.playerId ? 0 : 1];
    ui.lb3q.text = FashionCompetitionRefMgr.it.getFashionCompetitionRef().thanking;
    ui.box3q.x = side.x + side.width / 2;
    fadeIn(ui.box3q);
    ui.imgLike.x = ui.box3q.x;
    ui.imgLike.y = side.y + side.height / 2;
    playLikeEffect(ui.imgLike);
  }

  private showOwner(place: 0 | 1, owner: CmdFashionCompetitionPlayer | null): void {
    const { side } = this.sides[place];
    side.lbName.text = owner?.playerName ?? '';
    side.lbScore.text = `${Language.fc02}:${owner?.score ?? 0}`;
    fadeIn(side.imgName);
  }
}

function fadeIn(node: Node): void {
  node.visible = true;
  node.alpha = 0;
  tween(node, { alpha: 1 }, FADE_MS);
}

const dress = (box: Node, clothes: readonly number[]): Promise<unknown> =>
  new Promise((resolve) => DressHelper.putModelWithClothes(box, clothes, resolve, true));
