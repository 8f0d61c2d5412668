import { serverName } from '#features/contests/rank/serverName';
import { Language } from '#framework/Language';
import { view } from '#framework/view/view';
import { UIHelper } from '#kit/UIHelper';
import { pushView } from '#kit/view/tap';
import { CmdEnumActivityType } from '#protocol/net';
import { KfLimitTimeConsumeViewUI } from '#ui/limitTimeConsume/KfLimitTimeConsumeView';
import type { ConsumeContestApi } from '../ConsumeContest';
import { KfLimitRankProxy } from '../KfLimitRankProxy';
import { LimitTimeConsumeView } from './LimitTimeConsumeView';

/** Maximum length of the list of server names, in characters. */
const MAX_NAMES_LENGTH = 14;

/** Start page of a cross-server contest, with the names of the participating servers. */
export class KfLimitTimeConsumeView extends view(KfLimitTimeConsumeViewUI, 0, LimitTimeConsumeView)<string> {
  protected override get contests(): ConsumeContestApi {
    return KfLimitRankProxy.re.contests;
  }

  protected override getActivityType(): CmdEnumActivityType {
    return CmdEnumActivityType.kfLimitRankActivity;
  }

  protected override onInitUI(): void {
    super.onInitUI();
    const { boxServer, btnRemark } = this.ui;
    const { tips = 0 } = KfLimitRankProxy.re.records.get(this.args)?.type ?? {};
    btnRemark.clickHandler = () => UIHelper.showSysDescView(tips);
    boxServer.clickHandler = () => pushView(boxServer, 'KfLimitTimeConsumeAreaDialog', this.args);
  }

  protected override updateUI(): void {
    super.updateUI();
    const { serverIds = [] } = KfLimitRankProxy.re.records.get(this.args) ?? {};
    const names = serverIds.map((id) => `${serverName(id)}，`).join('');
    this.ui.lbServer.text = names.slice(0, MAX_NAMES_LENGTH) + Language.y113;
  }
}
