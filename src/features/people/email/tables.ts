import { table } from '#data/ref/table';

/** Greetings and signatures of in-game mails. */
export const mailRef = table('MailRef', 'refId', { refId: 'int', mailHead: 'text', signature: 'text' });
