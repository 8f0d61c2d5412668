import { registerProxies } from '#framework/facade/BaseProxy';
import { LoginProxy } from './LoginProxy';

function twoNames(): void {
  registerProxies([LoginProxy]);
  for (const name of ['alin', 'bela']) LoginProxy.re.setRecords(name);
}

export const sampleViewArguments = { LoginMediator: twoNames };
