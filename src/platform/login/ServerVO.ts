import { EServerCommend, EServerState, EServerStatus } from '#framework/enums/servers';
import { Language } from '#framework/Language';
import { TimerUtils } from '#framework/util/TimerUtils';

/** Game server in the format of the login services. */
export interface ServerEntry {
  readonly id: number;
  readonly name: string;
  readonly address: string;
  readonly port: number;
  readonly state: EServerState;
  readonly commend?: EServerCommend;
  /** Message for players who try to enter while the server is closed. */
  readonly warning?: string;
  readonly priority?: number;
  readonly newStatus?: EServerStatus;
  readonly openTime?: number;
  readonly area?: string;
  readonly testAccount?: boolean;
  readonly isWhiteList?: boolean;
}

export class ServerVO {
  readonly id: number;
  readonly name: string;
  readonly address: string;
  readonly port: number;
  private readonly listed: EServerState;
  /** Whether the server was still closed when the server list was loaded, but will open at `openTime`. */
  private readonly isAwaited: boolean;
  readonly commend: EServerCommend;
  readonly warning: string;
  readonly priority: number;
  readonly newStatus: EServerStatus;
  readonly openTime: number;
  readonly area: string;
  /** Whether the account may see and select the server while it is being tested. */
  readonly isTester: boolean;
  /** Whether the account has a role on this server. */
  mainServer = false;

  constructor(entry: ServerEntry) {
    this.id = entry.id;
    this.name = entry.name ?? '';
    this.address = entry.address;
    this.port = entry.port;
    this.listed = entry.state;
    this.commend = entry.commend ?? EServerCommend.None;
    this.warning = entry.warning ?? '';
    this.priority = entry.priority ?? 0;
    this.newStatus = entry.newStatus ?? EServerStatus.None;
    this.openTime = entry.openTime ?? 0;
    this.isAwaited = entry.state === EServerState.WaitOpen && this.openTime > TimerUtils.serverTime;
    this.area = entry.area || Language.p67;
    this.isTester = !!entry.testAccount || !!entry.isWhiteList;
  }

  get state(): EServerState {
    return this.isAwaited && this.openTime <= TimerUtils.serverTime ? EServerState.Good : this.listed;
  }

  get isNew(): boolean {
    return this.newStatus === EServerStatus.New;
  }

  getName(): string {
    return this.name;
  }

  /** Name without the server number. */
  getNameReplace(): string {
    return this.name.replace(`S${this.id}`, '');
  }

  get showServerId(): string {
    return `[S${this.id}]`;
  }

  get showServerName(): string {
    return this.name ? `[${this.name}]` : this.showServerId;
  }

  get showIdName(): string {
    return this.showServerId + this.name;
  }
}
