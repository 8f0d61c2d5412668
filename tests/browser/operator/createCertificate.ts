import { generateKeyPairSync, sign } from 'node:crypto';

type Bytes = Uint8Array;

const SEQUENCE = 0x30;
const SET = 0x31;
const TIME = 0x17;
const TEXT = 0x0c;
const NUMBER = 0x02;
const BITS = 0x03;
const VERSION = 0xa0;

/** Encodes an ASN.1 value in DER: tag, length, content. */
function encodeValue(kind: number, ...parts: readonly Bytes[]): Bytes {
  const body = Buffer.concat(parts);
  const { length } = body;
  // DER requires the shortest encoding of a length.
  const lead = length < 0x80 ? [] : length < 0x100 ? [0x81] : [0x82, length >> 8];
  return Buffer.from([kind, ...lead, length & 0xff, ...body]);
}

const encodeText = (kind: number, content: string): Bytes => encodeValue(kind, Buffer.from(content));
const ECDSA_WITH_SHA256 = encodeValue(SEQUENCE, Buffer.from('06082a8648ce3d040302', 'hex'));
const COMMON_NAME = Buffer.from('0603550403', 'hex');

/** Creates a private key and a self-signed certificate for localhost, both as PEM. */
export function createCertificate(): { readonly key: string; readonly cert: string } {
  const { publicKey, privateKey } = generateKeyPairSync('ec', { namedCurve: 'P-256' });
  const name = encodeValue(
    SEQUENCE,
    encodeValue(SET, encodeValue(SEQUENCE, COMMON_NAME, encodeText(TEXT, 'localhost'))),
  );
  const content = encodeValue(
    SEQUENCE,
    encodeValue(VERSION, encodeValue(NUMBER, Buffer.from([2]))),
    encodeValue(NUMBER, Buffer.from([1])),
    ECDSA_WITH_SHA256,
    name,
    encodeValue(SEQUENCE, encodeText(TIME, '200101000000Z'), encodeText(TIME, '490101000000Z')),
    name,
    publicKey.export({ type: 'spki', format: 'der' }),
  );
  const signature = encodeValue(BITS, Buffer.from([0]), sign('sha256', content, privateKey));
  const whole = Buffer.from(encodeValue(SEQUENCE, content, ECDSA_WITH_SHA256, signature));
  return {
    key: privateKey.export({ type: 'pkcs8', format: 'pem' }) as string,
    cert: `-----BEGIN CERTIFICATE-----\n${whole.toString('base64')}\n-----END CERTIFICATE-----\n`,
  };
}
