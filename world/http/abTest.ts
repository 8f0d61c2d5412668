import { createHash } from 'node:crypto';
import type { ServiceRequest } from './serveRequest';

/**
 * A/B test of payment buttons: they open the month cards for one half of the players, and the diamond shop for the
 * other half.
 */
const TEST = { testId: 1, testCode: 'firstRechargeType' };
const GROUPS = 2;

export const listAbTests = () => [TEST];

export function listAbTestGroups(call: ServiceRequest) {
  if (!isSigned(call)) return { code: 403 };
  const playerId = Number(call.field('playerId'));
  const tests = call.field('testIds').split(',').map(Number);
  const data = tests
    .filter((testId) => testId === TEST.testId)
    .map((testId) => ({ testId, group: 1 + (playerId % GROUPS), sessionId: `${testId}-${playerId}` }));
  return { code: 200, data };
}

/** Accepts the client's report that a player has reached a step of an A/B test. Only checks the signature. */
export const confirmAbTestStep = (call: ServiceRequest) => ({ code: isSigned(call) ? 200 : 403 });

/**
 * Checks the signature of a request: an MD5 hash of all other fields in alphabetical order, followed by the secret key.
 * The field `productCode` isn't signed.
 */
function isSigned({ world, text }: ServiceRequest): boolean {
  const { sign, productCode: _, ...fields } = Object.fromEntries(new URLSearchParams(text));
  const { abTestKey } = world.options;
  const names = Object.keys(fields).sort();
  const signed = names.map((name) => `${name}=${fields[name]}&`).join('') + abTestKey;
  return !!abTestKey && sign === createHash('md5').update(signed).digest('hex');
}
