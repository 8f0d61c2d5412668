import { installation, LaunchConfig } from '#framework/config/LaunchConfig';
import { parseJsonParam } from '#framework/config/query';
import { WindowMgr } from '#framework/config/WindowMgr';
import { storage } from '#framework/util/storage';
import { LogVO } from './LogVO';

const WEB_DEVICE_KEY = 'qv_deviceid';

/** Device data for the log and the login. All fields except `deviceId` may be missing. */
export interface DeviceParams {
  deviceId: string;
  versionName?: string;
  versionCode?: string;
  pushToken?: string;
  ip?: string;
  [name: string]: unknown;
}

/** Reads the device data from the launch parameters. On a second call, pass true to keep a generated device id. */
export function readDeviceParams(again: boolean): DeviceParams {
  const launch = WindowMgr.ins().urlParams;
  const userAgent = globalThis.navigator?.userAgent ?? '';
  if (Object.keys(launch).length === 0)
    return { deviceId: storage.readOrMake(WEB_DEVICE_KEY, LaunchConfig.generateUUID), userAgent };
  const device = { ...LaunchConfig.deviceInfo, ...parseJsonParam(launch.deviceParams) } as Record<string, unknown>;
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

/** Translates the Chinese name of a mobile operator for the log. Other names stay unchanged. */
export function getProvider(operator = ''): string {
  return PROVIDERS.find(([word]) => operator.includes(word))?.[1] ?? operator;
}
