import { AppFacade } from '#framework/facade/AppFacade';
import { registerProxies } from '#framework/facade/BaseProxy';
import { GameProcedure } from '../procedure/GameProcedure';
import { LoginCmd, plainRoad } from './LoginCmd';
import { LoginProxy } from './LoginProxy';

/** From now on players come in by the plain login. */
export function choosePlainLogin(): void {
  registerProxies([LoginProxy]);
  for (const name of LoginCmd.names) AppFacade.it.registerCommand(name, LoginCmd);
  GameProcedure.road = plainRoad;
}
