import { BaseProxy } from '#framework/facade/BaseProxy';
import { request } from '#framework/net/request';
import { CmdCode } from '#protocol/codes';
import { CmdRemoteFunction } from '#protocol/net';
import { serverName } from './serverName';

/** Lists the servers that share a cross-server feature, such as the chat, with the player's server. */
export class RemoteProxy extends BaseProxy {
  static override readonly NAME: string = 'RemoteProxy';
  declare static readonly re: RemoteProxy;

  private readonly groups = new Map<CmdRemoteFunction, readonly number[]>();
  /** Whether each cross-server feature is open. Kept at logout, since this depends on the server, not on the player. */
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
