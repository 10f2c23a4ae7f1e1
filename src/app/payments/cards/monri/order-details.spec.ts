import { expect, it } from 'vitest';
import { orderDetails } from './order-details';

it.each([
  ['https://bank/ok?approval_code=A1,response_code=00', { approval_code: 'A1', response_code: '00' }],
  ['x?a=1=2,a=3=4,b?c=5', { a: '3', b: undefined }],
  ['{"approval_code":"A1"}', { approval_code: 'A1' }],
  ['<html>', {}],
  ['null', {}],
  [null, {}],
])("parses the gateway's data in %j", (text, details) => expect(orderDetails(text)).toEqual(details));
