import { AppFacade } from '#framework/facade/AppFacade';
import { registerProxies } from '#framework/facade/BaseProxy';
import { GameProcedure } from '../procedure/GameProcedure';
import { LoginCmd, plainLoginFlow } from './LoginCmd';
import { LoginProxy } from './LoginProxy';

/** Replaces the platform's login by the plain login with name and password. */
export function choosePlainLogin(): void {
  registerProxies([LoginProxy]);
  for (const name of LoginCmd.names) AppFacade.it.registerCommand(name, LoginCmd);
  GameProcedure.road = plainLoginFlow;
}
