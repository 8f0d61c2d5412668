import type { MessageBody } from '#protocol/message';
import type { CmdAttributeVO } from '#protocol/net';

const FIELDS = {
  string: 'stringValue',
  int64: 'int64Value',
  bool: 'boolValue',
  float: 'floatValue',
  double: 'doubleValue',
} as const;

const isType = (type: string | null | undefined): type is keyof typeof FIELDS => !!type && Object.hasOwn(FIELDS, type);

/** Returns the value of an attribute from the server, or undefined if its type is unknown. */
export function attributeValue(attribute: MessageBody<CmdAttributeVO>): unknown {
  return isType(attribute.type) ? (attribute[FIELDS[attribute.type]] ?? undefined) : undefined;
}
