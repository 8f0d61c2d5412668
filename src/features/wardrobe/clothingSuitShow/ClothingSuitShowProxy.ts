import { GlobalData } from '#data/player/GlobalData';
import { CommonMyRankVO, CommonRankVO } from '#features/contests/rank/CommonRankVO';
import { VipLevelRefMgr } from '#features/payments/vip/VipRefs';
import { StateProxy } from '#framework/facade/StateProxy';
import { handleBroadcast, request } from '#framework/net/request';
import { CmdCode } from '#protocol/codes';
import { ClothingSuitShowBO } from './ClothingSuitShowBO';

/** Placeholder for the ranking type that `CommonRankVO` requires: the ranking of the suit show has none. */
const NO_TYPE = 0;

/** Client state and requests of the suit show. Suits on display earn income, even while the player is offline. */
export class ClothingSuitShowProxy extends StateProxy<ClothingSuitShowBO> {
  static override readonly NAME: string = 'ClothingSuitShowProxy';
  declare static readonly re: ClothingSuitShowProxy;

  protected fresh(): ClothingSuitShowBO {
    return new ClothingSuitShowBO();
  }

  override onRegister(): void {
    // When a new theme begins, the server settles the income of the old theme and deletes all requests to borrow suits.
    // Load the new state.
    handleBroadcast(CmdCode.ClothingSuitShowGlobalInfoChangeBc, this, ({ globalInfo }) => {
      Object.assign(this.state, { globalInfo: globalInfo ?? null, isAsked: false });
      void this.sendClothingSuitShowInfoReqMsg();
    });
    handleBroadcast(CmdCode.ClothingSuitShowHelpChangeBc, this, ({ ask, receive }) =>
      Object.assign(this.state, { ask, receive }),
    );
    handleBroadcast(CmdCode.ClothingSuitShowReceiveBc, this, () => {
      this.state.isAsked = true;
    });
  }

  sendClothingSuitShowInfoReqMsg = () =>
    request(CmdCode.ClothingSuitShowInfo, null, (answer) => this.state.setClothingSuitShowInfo(answer));

  /** Puts a suit on a display stand. `targetId` is the owner's id if the suit is borrowed. */
  sendClothingSuitShowPutOnReqMsg = (type: number, seatId: number, suitRefId: number, targetId?: number) =>
    request(CmdCode.ClothingSuitShowPutOn, { type, seatId, suitRefId, ...(targetId && { targetId }) }, (answer) => {
      this.state.setShowInfo(answer.showInfo);
      this.state.setReward(answer);
    });

  sendCmdClothingSuitShowPutOffReqMsg = (type: number, seatId: number) =>
    request(CmdCode.ClothingSuitShowPutOff, { type, seatId }, (answer) => {
      this.state.setWholeShow(answer.showInfo);
      this.state.setReward(answer);
    });

  sendCmdClothingSuitShowOneKeyPutOnReqMsg = (type: number) =>
    request(CmdCode.ClothingSuitShowOneKeyPutOn, { type }, (answer) => {
      this.state.setShowInfo(answer.showInfo);
      this.state.setReward(answer);
    });

  sendCmdClothingSuitShowGainRewardReqMsg = () =>
    request(CmdCode.ClothingSuitShowGainReward, null, ({ calculatedTime, accRewardTime }) =>
      this.state.setReward({ calculatedTime, accRewardTime }),
    );

  sendCmdClothingSuitShowHelpInfoReqMsg = () =>
    request(CmdCode.ClothingSuitShowHelpInfo, null, ({ ask, receive, chooseInfo }) =>
      Object.assign(this.state, { ask, receive, chooseInfo }),
    );

  sendCmdClothingSuitShowAskForHelpReqMsg = (targetId: number, suitRefId: number) =>
    request(CmdCode.ClothingSuitShowAskForHelp, { targetId, suitRefId }, ({ ask }) => {
      this.state.ask = ask;
    });

  sendCmdClothingSuitShowHelpOperateReqMsg = (agree: boolean, askId: number, suitRefId: number) =>
    request(CmdCode.ClothingSuitShowHelpOperate, { agree, askId, suitRefId }, ({ receive }) => {
      this.state.receive = receive;
    });

  sendCmdClothingSuitShowRankInfoReqMsg = (lastPeriod: boolean) =>
    request(CmdCode.ClothingSuitShowRankInfo, { lastPeriod }, ({ rankInfos, myRank }) => {
      this.state.ranks = rankInfos.map((row, index) => new CommonRankVO(row, NO_TYPE, index + 1));
      this.state.myRank = myRank ? new CommonMyRankVO(myRank, NO_TYPE) : null;
    });

  sendCmdClothingSuitShowVisitReqMsg = (targetId: number) =>
    request(CmdCode.ClothingSuitShowVisit, { targetId }, (answer) => this.state.setVisit(answer));

  getClothingSuitShowBO(): ClothingSuitShowBO {
    return this.state;
  }

  getRanks(): readonly CommonRankVO[] {
    return this.state.ranks;
  }

  get myRankVO(): CommonMyRankVO | null {
    return this.state.myRank;
  }

  /** Number of minutes after which uncollected income stops growing. Depends on the VIP level. */
  get mostMinutes(): number {
    const { vipLevel } = GlobalData.player;
    return VipLevelRefMgr.it.getVipLevelRefById(vipLevel)?.fashionShowCanRewardMaxMinutes ?? 0;
  }
}
