import type { NavigationRouteName } from '../../routing/named-routes';

interface Proof {
  readonly route: NavigationRouteName;
  readonly title: string;
  readonly description: string;
  /** The instance parameter that lists the kinds of documents taken. */
  readonly documents: string;
}

/** What a user may have to prove by a document before money is paid out to him. */
export const PROOFS = {
  'proof-of-address': {
    route: 'PROOF_OF_ADDRESS',
    title: 'incode.proofOfAddress.title',
    description: 'incode.proofOfAddress.description',
    documents: 'incode.poaEnabledDocuments',
  },
  'proof-of-bank-account': {
    route: 'PROOF_OF_BANK_ACCOUNT',
    title: 'incode.proofOfBankAccount.title',
    description: 'incode.proofOfBankAccount.description',
    documents: 'incode.pobaEnabledDocuments',
  },
} as const satisfies Record<string, Proof>;

export type ProofType = keyof typeof PROOFS;
