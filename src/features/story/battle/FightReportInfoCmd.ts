import type { Command, Notification } from '#framework/facade/Notification';
import { NotifyName } from '#framework/facade/NotifyName';
import type { CmdBattleResultInfo, CmdItemVO } from '#protocol/net';
import { FightProxy } from './FightProxy';
import { FightType } from './FightType';

interface Announced {
  readonly result: CmdBattleResultInfo;
  readonly type?: FightType;
  readonly reward?: readonly CmdItemVO[];
  readonly rsp?: { readonly operationId?: string };
}

declare module '#framework/facade/EventMap' {
  interface EventMap {
    [NotifyName.FIGHT_REPORT_INFO]: Announced;
  }
}

/** Plays the battle that a `FIGHT_REPORT_INFO` notification contains. */
export class FightReportInfoCmd implements Command {
  execute({ body: { result: report, type, reward, rsp: answer } }: Notification<Announced>): void {
    void FightProxy.re.playReport({ type: type || FightType.default, report, reward, answer });
  }
}
