/** A card as its holder types it in. */
export interface TypedCard {
  readonly cardNumber: string;
  readonly member: string;
  readonly expMonth: string;
  /** Without its century. */
  readonly expYear: string;
  readonly cvv2: string;
}

const BLOCK = 16;

/**
 * The card as the platform alone can read it; in no other form does it leave the page. Fails without a key that
 * is one. The cipher is the platform's: AES, each block for itself.
 */
export async function encryptCard(card: TypedCard, base64Key: string): Promise<string> {
  const { subtle } = crypto;
  const key = await subtle.importKey('raw', bytesOf(base64Key), 'AES-CBC', false, ['encrypt']);
  const blocks = padded(new TextEncoder().encode(JSON.stringify(recordOf(card))));
  const ciphers = blocks.map(async (block) => {
    // Browsers only know AES with chained blocks. The first one is chained to nothing.
    const cipher = await subtle.encrypt({ name: 'AES-CBC', iv: new Uint8Array(BLOCK) }, key, block);
    return String.fromCharCode(...new Uint8Array(cipher, 0, BLOCK));
  });
  return btoa((await Promise.all(ciphers)).join(''));
}

/** The platform reads the members in this order. */
const recordOf = ({ cardNumber, member, expMonth, expYear, cvv2 }: TypedCard) => ({
  cardName: member.trim(),
  cardNumber: cardNumber.replace(/\s/g, ''),
  cvv2: cvv2.trim(),
  expYear: 2000 + Number(expYear),
  expMonth: Number(expMonth),
});

const bytesOf = (base64: string) => Uint8Array.from(atob(base64), (letter) => letter.charCodeAt(0));

/** Whole blocks: what is missing in the last one is filled up with its own number. */
function padded(text: Uint8Array): Uint8Array<ArrayBuffer>[] {
  const missing = BLOCK - (text.length % BLOCK);
  const whole = new Uint8Array(text.length + missing).fill(missing);
  whole.set(text);
  return Array.from({ length: whole.length / BLOCK }, (_, i) => whole.slice(i * BLOCK, (i + 1) * BLOCK));
}
