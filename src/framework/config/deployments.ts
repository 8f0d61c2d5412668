/** Service URLs and options for one edition of the game (a region or platform) in one stage, such as test. */
export interface Deployment {
  /** Parts of page addresses that identify this deployment. If several deployments match, the last in `rows` wins. */
  readonly markers: readonly string[];
  /** Host that serves the edition configuration. Empty: the page's own host. */
  readonly host: string;
  readonly channelPackage: string;
  /** Folder of the edition configuration; "version" stands for the client's version number. */
  readonly folder: string;
  readonly abTest: boolean;
  /** URLs of the log collector: main and backup. Without a main URL, nothing is logged. */
  readonly logs: readonly string[];
  readonly productCode?: string;
  readonly configPath?: string;
  /** If the page address contains this text, the client expects design tables (configuration data) in encoded form. */
  readonly encryptedFor?: string;
}

const site = 'plum-street.example';
const logs = (name: string): string[] => [`https://log.${name}.${site}/flume`, `https://log2.${name}.${site}/flume`];

const release: Deployment = {
  markers: [`//game.${site}`],
  host: `https://config.${site}`,
  channelPackage: 'outertest01',
  folder: 'version',
  abTest: true,
  logs: logs('cn'),
};

/** All known deployments. Operators with their own servers add a row here. */
const rows = {
  internal: {
    markers: ['localhost', '127.0.0.1', '//192.168.'],
    host: '',
    channelPackage: 'innerdev01',
    folder: '1',
    abTest: true,
    logs: ['/flume'],
  },
  release,
  release_plessa: overseas('plessa', 'sea'),
  release_durnam: overseas('durnam', 'sea'),
  external_test_plessa: test('plessa', 'sea', { logs: logs('plessa') }),
  external_test_durnam: test('durnam', 'sea', { logs: logs('durnam') }),
  external_test_kr: test('kr', 'kr', {
    abTest: false,
    logs: logs('kr'),
    configPath: '/infocenter/infocenter/static3/',
  }),
  release_kr: overseas('kr', 'kr'),
  external_test_vn: test('vn', 'vn', { abTest: false, logs: logs('vn'), channelPackage: 'outertest01' }),
  release_vn: { ...overseas('vn', 'vn'), logs: [] },
  external_test_zalto: test('zalto', 'hk1', { abTest: false }),
  release_zalto: {
    ...overseas('zalto', 'hk'),
    markers: [`//ios-zalto.${site}`, `//game-zalto.${site}`],
    encryptedFor: `//ios-zalto.${site}`,
    logs: logs('zalto').slice(0, 1),
  },
  external_test: test('cn'),
  external_test_tovik: { ...test('cn'), markers: [`//test-cn.${site}/tovik`, `//test-tovik.${site}`] },
  release_tovik: second('tovik'),
  release_tovik_ios: second('tovik-ios'),
  external_test_fenwit: test('fenwit', 'hk2', { abTest: false, logs: [] }),
  release_fenwit: {
    ...overseas('fenwit', 'hk2'),
    folder: '1',
    abTest: false,
    logs: logs('fenwit').slice(0, 1),
  },
} satisfies Readonly<Record<string, Deployment>>;

/** Name of a deployment: its stage and edition, for example "external_test_kr". */
export type WebsiteType = keyof typeof rows;

export const deployments: Readonly<Record<WebsiteType, Deployment>> = rows;

function overseas(name: string, tag: string): Deployment {
  return {
    markers: [`//game-${name}.${site}`],
    host: `https://config-${name}.${site}`,
    channelPackage: `example.plumstreet.${name}`,
    folder: 'main',
    abTest: true,
    logs: logs(name),
    productCode: `qv_${tag}`,
  };
}

function test(name: string, tag?: string, own: Partial<Deployment> = {}): Deployment {
  return {
    markers: [`//test-${name}.${site}`],
    host: `https://config.test-${name}.${site}`,
    channelPackage: tag ? `example.plumstreet.${name}` : 'outertest01',
    folder: '1',
    abTest: true,
    logs: logs(`test-${name}`).slice(0, 1),
    ...(tag && { productCode: `qv_${tag}_test` }),
    ...own,
  };
}

function second(name: string): Deployment {
  return { ...release, markers: [`//game-${name}.${site}`], logs: logs(name) };
}

/** Finds the deployment of a page address. Unknown addresses count as "internal", the developers' deployment. */
export function detectWebsiteType(address: string): WebsiteType {
  const types = Object.keys(deployments) as WebsiteType[];
  return types.findLast((type) => deployments[type].markers.some((marker) => address.includes(marker))) ?? 'internal';
}

/** Whether a deployment is for developers and testers. All others hide the tester tools. */
export const isTestDeployment = (type: WebsiteType): boolean => type === 'internal' || type.startsWith('external_test');
