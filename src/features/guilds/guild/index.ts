import { ItemUtils } from '#data/item/ItemUtils';
import { GlobalData } from '#data/player/GlobalData';
import { IdentityProxy } from '#features/account/identity/IdentityProxy';
import { RankProxy } from '#features/contests/rank/RankProxy';
import { ShopProxy } from '#features/goods/shop/ShopProxy';
import { ShopItemRefMgr } from '#features/goods/shop/ShopRefs';
import { FightAttributionVO } from '#features/partners/fight/FightAttributionVO';
import { fightSources } from '#features/partners/fight/fightSources';
import { TalentRefMgr } from '#features/partners/talent/TalentRefs';
import { type ChatLinkHandler, chatLinkHandlers, guildMembersOnly } from '#features/people/chat/links';
import { FightProxy } from '#features/story/battle/FightProxy';
import { FightType } from '#features/story/battle/FightType';
import { FuncOpenProxy } from '#features/town/funcOpen/FuncOpenProxy';
import { eGameServerMsgRefId } from '#framework/enums/chat';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { eShopId } from '#framework/enums/shops';
import { Language } from '#framework/Language';
import { ViewMgr } from '#framework/view/ViewMgr';
import { whenIdle } from '#framework/view/whenIdle';
import { showAnswerReward } from '#kit/reward/showReward';
import { UIHelper } from '#kit/UIHelper';
import { viewCloser } from '#kit/view/viewCloser';
import type { Feature } from '#platform/Feature';
import { CmdCode } from '#protocol/codes';
import { CmdMemberType, CmdRankType } from '#protocol/net';
import { guildConstructionBadges, guildCtrlFn, guildSkillBadges } from './badges';
import { GuildHelper } from './GuildHelper';
import { GuildProxy } from './GuildProxy';
import { isOfficer } from './GuildRules';

const isMember = (): boolean => GlobalData.player.guildId > 0;

/** Called when the player taps a recruitment message in the chat: applies to the guild that sent the message. */
const applyTo: ChatLinkHandler = (data) => {
  const guildId = Number(data.guildId);
  const { guildId: own } = GlobalData.player;
  if (!FuncOpenProxy.re.isOpen(eOpenRefId.guild)) UIHelper.showTips(Language.p171);
  else if (!(guildId > 0)) UIHelper.showTips(Language.p515);
  else if (own > 0) UIHelper.showTips(own === guildId ? Language.z24 : Language.z16);
  else void GuildProxy.re.sendGuildApplyReqMsg(guildId);
};

const OFFICER_VIEWS = [
  'GuildBadgeDialog',
  'GuildChangeNameDialog',
  'GuildChangeDeclarationDialog',
  'GuildChangeAnnouncementDialog',
  'GuildAppointDialog',
  'GuildChairmanTransferListDialog',
] as const;

const MEMBER_VIEWS = [
  'GuildMainView',
  'GuildHallDialog',
  ...OFFICER_VIEWS,
  'GuildBuildDialog',
  'GuildConstructHistoryDialog',
  'GuildTechnologyDialog',
  'GuildDungeonView',
  'GuildTrialDialog',
] as const;

/** Guilds: joining and managing them, construction, technologies, and weekly fights against bosses. */
export const guildFeature: Feature = {
  proxies: [GuildProxy],
  badges: [guildCtrlFn, guildConstructionBadges, guildSkillBadges],
  ways: {
    [eOpenRefId.guild]({ itemId = 0 }) {
      const isSold = ShopItemRefMgr.it.getShopItemByItemId(eShopId.GuildShop, itemId) !== null;
      if (isMember() && isSold) ShopProxy.re.openShopViewById(eShopId.GuildShop, null, itemId);
      else GuildHelper.joinGuildModel('');
    },
  },
  login: {
    [CmdCode.GuildInfo]: { when: isMember, send: () => GuildProxy.re.sendGuildInfoReqMsg() },
    [CmdCode.GuildSkillList]: { when: isMember, send: () => GuildProxy.re.sendGuildSkillListReqMsg() },
  },
  after: {
    [CmdCode.GuildInfoList]({ searchKey, guildInfos }) {
      if (!searchKey) return;
      if (guildInfos.length > 0) ViewMgr.it.push('GuildSearchDialog');
      else UIHelper.showTips(Language.p14);
    },
    [CmdCode.GuildApply]({ guildId, applying }) {
      if (guildId && applying) UIHelper.showTips(Language.z26);
    },
    // Show the rewards as short messages, not in a dialog, so that the player can go on constructing.
    [CmdCode.GuildConstruct]: ({ reward }) => UIHelper.showTipsItemRewards(ItemUtils.server2itemList(reward)),
    [CmdCode.GuildConstructBoxReward]: showAnswerReward,
    [CmdCode.GuildBossKillReward]: showAnswerReward,
    [CmdCode.GuildBossBattle](answer) {
      // The player skipped the battle: show only the reward.
      if (!answer.battleResult) showAnswerReward(answer);
      else
        void FightProxy.re.playReport({
          type: FightType.guildBattle,
          report: answer.battleResult,
          reward: answer.reward,
          answer,
        });
    },
    [CmdCode.GuildExit]: viewCloser(...MEMBER_VIEWS),
    // Only show a message here: `GuildExit` closes the guild's views, and an in-game mail gives the reason.
    [CmdCode.GuildExitBc]({ playerId }) {
      if (playerId === GlobalData.player.playerId) UIHelper.showTips(Language.guildWords.out);
    },
    [CmdCode.GuildCreate]: () => ViewMgr.it.push('GuildMainView'),
    [CmdCode.GuildNominate]: ({ type }) =>
      UIHelper.showTips(type === CmdMemberType.PRESIDENT ? Language.p471 : Language.p470),
    [CmdCode.GuildMemberTypeBc]({ targetId, type }) {
      if (targetId !== GlobalData.player.playerId) return;
      // Only the job has changed. If the player has just joined the guild, `isMember` is still false here.
      if (isMember()) {
        // Close the dialog that asks whether to leave the guild: if the player is president now, leaving would dissolve
        // the guild.
        ViewMgr.it.popByName('CommonTimerAlertDialog');
        if (!isOfficer(type)) viewCloser(...OFFICER_VIEWS)();
        return;
      }
      // Wait for a suitable moment to open the guild's view: an officer may admit the player even during a battle.
      whenIdle(
        () => !IdentityProxy.re.checkWaitingShow(),
        () => ViewMgr.it.push('GuildMainView'),
        'new guild',
      );
      if (type !== CmdMemberType.PRESIDENT) UIHelper.showTips(Language.z25);
    },
  },
  refused: {
    // Refused if another officer decided first, or the applicant joined another guild: refresh the applicants.
    [CmdCode.GuildProcessApply]: () => GuildProxy.re.sendGuildApplyListReqMsg(),
    // Refused if the guild is full or dissolved: close its dialogs, and refresh the list of guilds.
    [CmdCode.GuildApply]() {
      viewCloser('GuildSearchDialog', 'GuildDetailedInfoDialog')();
      return GuildProxy.re.sendGuildInfoListReqMsg();
    },
    [CmdCode.GuildCancelApply]: () => GuildProxy.re.sendGuildInfoListReqMsg(),
    // Refused if other officers have used up today's recruitment messages: refresh the displayed number.
    [CmdCode.GuildRecruit]: () => GuildProxy.re.sendGuildInfoReqMsg(),
    // Refused if no member needs or may get another reminder: refresh the list of members.
    [CmdCode.GuildConstructTips]: () => GuildProxy.re.sendGuildConstructHistory(GlobalData.player.guildId),
    [CmdCode.GuildBossTips]: () => RankProxy.re.sendRankInfo(CmdRankType.guildBossDamage),
  },
  plug() {
    fightSources.talentBonuses.push({
      of: (talent) => {
        const country = TalentRefMgr.it.getTalentRefById(talent)?.country ?? 0;
        return FightAttributionVO.parse(GuildProxy.re.getAdditionOfCountry(country));
      },
    });
    const { guildRecruit, guildCreateRecruit, guildConstructTips, guildBossTips } = eGameServerMsgRefId;
    /**
     * Creates a chat link that opens a view on top of the guild's main view. Opens the main view first if necessary.
     */
    const lead = (view: 'GuildBuildDialog' | 'GuildDungeonView', kind: eGameServerMsgRefId): ChatLinkHandler =>
      guildMembersOnly(() =>
        ViewMgr.it.getMediator('GuildMainView')
          ? ViewMgr.it.push(view)
          : GuildHelper.joinGuildModel('ChatDialogView', kind),
      );
    chatLinkHandlers
      .set(guildRecruit, applyTo)
      .set(guildCreateRecruit, applyTo)
      .set(guildConstructTips, lead('GuildBuildDialog', guildConstructTips))
      .set(guildBossTips, lead('GuildDungeonView', guildBossTips));
  },
};
