/*
 * Shows the main page of a contest. `begin` fills in the fixed texts, connects buttons and badges
 * and starts the polling, while `show` draws the leader, the top three and the player's own line
 * from the contest's state. The chat line is independent of both rankings and is redrawn on chat
 * events.
 */
import { RPMgr } from '#data/redpoint/RPMgr';
import { Markup } from '#engine/text/markup';
import { clothesOf } from '#features/contests/rank/clothesOf';
import { serverName } from '#features/contests/rank/serverName';
import { pollRanking } from '#features/contests/rank/view/pollRanking';
import { ChatProxy } from '#features/people/chat/ChatProxy';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { type EventHandlers, onAny } from '#framework/facade/EventMap';
import { Language } from '#framework/Language';
import { view } from '#framework/view/view';
import { pushView } from '#kit/view/tap';
import { CmdCode } from '#protocol/codes';
import { ChatChannel } from '#protocol/net';
import { KFChallengeRankDetailViewUI } from '#ui/kfContest/KFChallengeRankDetailView';
import { getChatMsg } from '../chats';
import type { KfContest } from '../contest';
import { topThree } from './item/KFChallengeRankVSItem';
import { KfContestPage } from './KfContestPage';
import { formatContestBoard } from './leaders';

/** Main view of a cross-server contest: leader, top ranks, latest chat message, and links to rewards and gifts. */
export class KFChallengeRankDetailView extends view(
  KFChallengeRankDetailViewUI,
  eOpenRefId.kfChallengeRank,
  KfContestPage,
)<readonly [activityId: string]> {
  protected override listens(): EventHandlers {
    // The handlers of the base class have to be kept, since this override would otherwise replace
    // them.
    return { ...super.listens(), ...onAny([CmdCode.GetChat, CmdCode.ChatBc], this.showChat) };
  }

  protected begin(contest: KfContest): void {
    const { ui, contests } = this;
    const { views } = contests;
    const { activityId } = contest.activity;
    // Without a face row, the texts are blank and the list of ways is empty, so the page can still
    // open.
    const { desc = '', getAway = [], name = '', title = '' } = contests.getActivityRef(contest) ?? {};
    this.setTitle(name);
    ui.labDetailName.text = `${contests.names[1].board()} · ${title}`;
    ui.imgReward.visible = contest.stages.length > 0;
    ui.boxFemale.standOn(ui.imgGround);
    RPMgr.setNode(ui.btnGift, contests.getRPPathGift(activityId));
    RPMgr.setNode(ui.imgReward, contests.getRPPathRankStage(activityId));
    // The strategy dialog and the view of score rewards both receive this same tuple.
    const ways = [getAway, Markup.ours(desc), name + Language.p175] as const;
    ui.btnStrategy.on('click', this, () => pushView(ui.btnStrategy, 'GetWayDescDialog', ways));
    // The button and the list of leaders both open ranking 1, while `viewVS` below opens ranking
    // 2.
    for (const way of [ui.btnRank, ui.boxDetail])
      way.on('click', this, () => pushView(way, views.rank, [activityId, 1]));
    ui.viewVS.on('click', this, () => pushView(ui.viewVS, views.rank, [activityId, 2]));
    ui.boxServers.on('click', this, () =>
      pushView(ui.boxServers, 'InvestServerList', ['KFChallengeRankDetailView', activityId]),
    );
    ui.btnGift.on('click', this, () => pushView(ui.btnGift, views.gift, [activityId, 1]));
    ui.btnPackClick.on('click', this, () => pushView(ui.btnPackClick, views.shop, [activityId]));
    ui.imgReward.on('click', this, () => {
      const { stages } = contest;
      // A function lets the opened view read the contest's score when it needs it. A plain number
      // would stay at the value from the moment of the tap.
      const score = () => contest.score;
      pushView(ui.imgReward, 'KFChallengeRankStageRewardView', { activityId, stages, score, ways });
    });
    ui.spChat.on('click', this, () => pushView(ui.spChat, 'KFChallengeRankChatView', [activityId]));
    // Nothing waits for the two answers here, because the page draws from the contest's state in
    // `show`.
    pollRanking(ui, () => {
      void contests.sendRankListInfo(activityId);
      void contests.sendRankActivityInfo(activityId);
    });
    this.askForTalk();
    // Shows a message that is stored already. The answer to the request above calls `showChat`
    // again through `GetChat`.
    this.showChat();
  }

  /** Fetches the earlier chat messages. */
  protected askForTalk(): void {
    void ChatProxy.re.sendGetChat(ChatChannel.kuaFuRankActivity, this.getActivityId());
  }

  protected show(contest: KfContest): void {
    const { ui } = this;
    const { top } = contest;
    const { own, rows } = formatContestBoard(contest, 1);
    // Until there is a leader, the figure is hidden and the label shows a text instead of a name.
    ui.boxFemale.visible = top !== null;
    ui.lbLeader.text = top ? `${top.getNickname()} ${serverName(top.getServerId())}` : Language.w21;
    if (top) void ui.boxFemale.wear(clothesOf(top));
    // Replaces the title of each row with the name of its server, as competitors from several
    // servers appear side by side.
    ui.boxDetail.array = topThree(rows).map((row) => ({ ...row, title: serverName(row.serverId ?? 0) }));
    ui.viewMe.show(own);
    this.showServers(contest);
  }

  protected showServers(contest: KfContest): void {
    // The box stays hidden on this page, so its click handler from `begin` matters only if a
    // subclass overrides this method and shows it.
    this.ui.boxServers.visible = false;
    this.ui.viewVS.array = topThree(formatContestBoard(contest, 2).rows);
  }

  private showChat(): void {
    const { htmlChat } = this.ui;
    // The messages are sorted from oldest to newest, so the last one is the latest. With no
    // messages, `slice` gives an empty list instead of undefined.
    htmlChat.show(getChatMsg(this.getActivityId()).slice(-1));
  }
}
