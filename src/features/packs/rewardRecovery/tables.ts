import { table } from '#data/ref/table';

/**
 * Kinds of rewards that players can claim after missed days. Each kind is shown with the name of a game feature,
 * `funcOpenId`.
 */
export const retrieveRef = table('RetrieveRef', 'retrieveType', {
  retrieveType: 'int',
  funcOpenId: 'int>FunctionOpenRef',
});
