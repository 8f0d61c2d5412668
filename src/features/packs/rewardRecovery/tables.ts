import { table } from '#data/ref/table';

/** What can be made up for after days away, under the name of its function. */
export const retrieveRef = table('RetrieveRef', 'retrieveType', {
  retrieveType: 'int',
  funcOpenId: 'int>FunctionOpenRef',
});
