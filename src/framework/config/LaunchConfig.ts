import { storage } from '../util/storage';
import { parseJsonParam, parseQuery, type QueryParams } from './query';

export interface DeviceInfo {
  platform: string;
  device_id: string;
  model: string;
  manufacturer: string;
  os_version: string;
  resolution: string;
  network_type: string;
  total_mem: string;
  available_mem: string;
  versionName: string;
  versionCode: number | string;
  packageName: string;
  appName: string;
  /**
   * Height of the area at the top of the screen that the device covers, for example with a notch. All heights in this
   * interface are numeric strings.
   */
  topHeight: string;
  bottomHeight: string;
  ctrlBtnHeight: string;
  deviceTopHeight: string;
}

const browser: Readonly<DeviceInfo> = {
  platform: 'web',
  device_id: '',
  model: '',
  manufacturer: '',
  os_version: '',
  resolution: '',
  network_type: '',
  total_mem: '',
  available_mem: '',
  versionName: '',
  versionCode: 0,
  packageName: '',
  appName: '',
  topHeight: '45',
  bottomHeight: '0',
  ctrlBtnHeight: '75',
  deviceTopHeight: '0',
};

const UUID_KEY = 'vemo_app_uuid';

/** Random id of this installation, saved on the device. `id` creates the id if needed; `knownId` may return null. */
export const installation = {
  id: (): string => storage.readOrMake(UUID_KEY, LaunchConfig.generateUUID),
  knownId: (): string | null => storage.read(UUID_KEY),
};

/** Launch parameters and device data from the page address. */
export class LaunchConfig {
  static url: QueryParams & { readonly channelId?: string } = parseQuery('');
  static deviceInfo: DeviceInfo = { ...browser };

  static init(address = globalThis.location?.search ?? ''): void {
    const { deviceParams, ...url } = parseQuery(address);
    LaunchConfig.url = Object.assign(Object.create(null), { channelId: 'innerdev01' }, url);
    LaunchConfig.deviceInfo = readDevice(deviceParams) ?? { ...browser };
    LaunchConfig.initUUID();
  }

  /** Uses the installation's id as device id, unless the native shell has sent one. */
  static initUUID(): void {
    const { deviceInfo } = LaunchConfig;
    deviceInfo.device_id ||= installation.id();
  }

  static generateUUID(): string {
    return 'xxxxxxxx-xxxx-4xxx-yxxx-xxxxxxxxxxxx'.replace(/[xy]/g, (place) => {
      const digit = Math.floor(Math.random() * 16);
      return (place === 'x' ? digit : (digit & 3) | 8).toString(16);
    });
  }
}

function readDevice(text: string | undefined): DeviceInfo | null {
  const device = parseJsonParam<DeviceInfo>(text);
  return device && { ...device, topHeight: device.topHeight || '0', bottomHeight: device.bottomHeight || '0' };
}
