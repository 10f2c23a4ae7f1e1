export interface TypedCard {
  readonly cardNumber: string;
  readonly member: string;
  readonly expMonth: string;
  /** Two digits. */
  readonly expYear: string;
  readonly cvv2: string;
}

const BLOCK = 16;

/**
 * Encrypts a card as the platform requires: with AES in ECB mode. Card data leaves the page only in this form.
 * Rejects if the key is invalid.
 */
export async function encryptCard(card: TypedCard, base64Key: string): Promise<string> {
  const { subtle } = crypto;
  const key = await subtle.importKey('raw', bytesOf(base64Key), 'AES-CBC', false, ['encrypt']);
  const blocks = splitIntoBlocks(new TextEncoder().encode(JSON.stringify(recordOf(card))));
  const ciphers = blocks.map(async (block) => {
    // Browsers don't offer ECB. For a single block, CBC with an initialization vector of zeros gives the same
    // result.
    const cipher = await subtle.encrypt({ name: 'AES-CBC', iv: new Uint8Array(BLOCK) }, key, block);
    return String.fromCharCode(...new Uint8Array(cipher, 0, BLOCK));
  });
  return btoa((await Promise.all(ciphers)).join(''));
}

/** The platform requires this order of the fields. */
const recordOf = ({ cardNumber, member, expMonth, expYear, cvv2 }: TypedCard) => ({
  cardName: member.trim(),
  cardNumber: cardNumber.replace(/\s/g, ''),
  cvv2: cvv2.trim(),
  expYear: 2000 + Number(expYear),
  expMonth: Number(expMonth),
});

const bytesOf = (base64: string) => Uint8Array.from(atob(base64), (letter) => letter.charCodeAt(0));

/** Splits the text into blocks, with PKCS #7 padding. */
function splitIntoBlocks(text: Uint8Array): Uint8Array<ArrayBuffer>[] {
  const missing = BLOCK - (text.length % BLOCK);
  const whole = new Uint8Array(text.length + missing).fill(missing);
  whole.set(text);
  return Array.from({ length: whole.length / BLOCK }, (_, i) => whole.slice(i * BLOCK, (i + 1) * BLOCK));
}
