import { installation, LaunchConfig } from '#framework/config/LaunchConfig';
import { recordIn } from '#framework/config/query';
import { WindowMgr } from '#framework/config/WindowMgr';
import { storage } from '#framework/util/storage';
import { LogVO } from './LogVO';

const WEB_DEVICE_KEY = 'qv_deviceid';

/** What is known of the device: the id and versions always, the rest where a shell or host tells it. */
export interface DeviceParams {
  deviceId: string;
  versionName?: string;
  versionCode?: string;
  pushToken?: string;
  ip?: string;
  [name: string]: unknown;
}

/** `again`: a native shell has sent fresh information. */
export function readDeviceParams(again: boolean): DeviceParams {
  const launch = WindowMgr.ins().urlParams;
  const userAgent = globalThis.navigator?.userAgent ?? '';
  if (Object.keys(launch).length === 0)
    return { deviceId: storage.readOrMake(WEB_DEVICE_KEY, LaunchConfig.generateUUID), userAgent };
  const device = { ...LaunchConfig.deviceInfo, ...recordIn(launch.deviceParams) } as Record<string, unknown>;
  const own = device.device_id as string | undefined;
  const megabytes = Object.fromEntries(
    SIZES.filter((name) => launch[name]).map((name) => [name, Math.round(Number(launch[name]) / 1024 / 1024)]),
  );
  return {
    userAgent,
    ...device,
    versionName: launch.versionName?.replace('V', '').replace('v', ''),
    versionCode: launch.versionCode,
    provider: getProvider(launch.netOperator),
    mac: launch.mac,
    ip: launch.ip,
    pushToken: launch.pushToken,
    deviceId: (again ? installation.knownId() || own : own) || LogVO.getUUID(),
    ...megabytes,
  };
}

const SIZES = [
  'totalInternalBlockSize',
  'availableInternalBlockSize',
  'totalSDCardBlockSize',
  'availableSDCardBlockSize',
];

const PROVIDERS = [
  ['电信', 'China Telecom'],
  ['移动', 'China Mobile'],
  ['联通', 'China Unicom'],
] as const;

/** Operators under the names that the log collector knows; others as they are. */
export function getProvider(operator = ''): string {
  return PROVIDERS.find(([word]) => operator.includes(word))?.[1] ?? operator;
}
