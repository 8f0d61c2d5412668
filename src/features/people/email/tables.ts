import { table } from '#data/ref/table';

/** Greeting and signature of letters that the server writes from a template. */
export const mailRef = table('MailRef', 'refId', { refId: 'int', mailHead: 'text', signature: 'text' });
