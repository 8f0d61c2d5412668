import { BaseProxy } from '#framework/facade/BaseProxy';
import { request } from '#framework/net/request';
import { CmdCode } from '#protocol/codes';
import { CmdRemoteFunction } from '#protocol/net';
import { serverName } from './serverName';

/** Which servers meet, for each function that reaches beyond the player's own. */
export class RemoteProxy extends BaseProxy {
  static override readonly NAME: string = 'RemoteProxy';
  declare static readonly re: RemoteProxy;

  private readonly groups = new Map<CmdRemoteFunction, readonly number[]>();
  /** Outlives a visit: whether a function has begun belongs to the server. */
  private readonly open = new Map<CmdRemoteFunction, boolean>();

  override clear(): void {
    this.groups.clear();
  }

  sendServerGroup = (funcType: CmdRemoteFunction) =>
    request(CmdCode.ServerGroup, { funcType }, (answer) => {
      this.groups.set(answer.funcType, answer.serverId);
      this.open.set(answer.funcType, answer.isOpen);
    });

  getGroupServerIds = (kind: CmdRemoteFunction): readonly number[] => this.groups.get(kind) ?? [];
  getFuncOpen = (kind: CmdRemoteFunction): boolean => this.open.get(kind) ?? false;
  getGroupServerNames = (kind: CmdRemoteFunction): string[] => this.getGroupServerIds(kind).map(serverName);
  getGroupServerStr = (kind: CmdRemoteFunction): string => this.getGroupServerNames(kind).join();
  getChatServerStr = (): string => this.getGroupServerStr(CmdRemoteFunction.KuaFuChat);
}
