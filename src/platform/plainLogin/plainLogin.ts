import { AppFacade } from '#framework/facade/AppFacade';
import { registerProxies } from '#framework/facade/BaseProxy';
import { GameProcedure } from '../procedure/GameProcedure';
import { LoginCmd, plainLoginFlow } from './LoginCmd';
import { LoginProxy } from './LoginProxy';

/** Replaces the platform's login with the plain login, which needs only a name and a password. */
export function choosePlainLogin(): void {
  registerProxies([LoginProxy]);
  for (const name of LoginCmd.names) AppFacade.it.registerCommand(name, LoginCmd);
  GameProcedure.road = plainLoginFlow;
}
