import type { NavigationRouteName } from '../../routing/named-routes';

interface Proof {
  readonly route: NavigationRouteName;
  readonly title: string;
  readonly description: string;
  /** Instance parameter with the accepted types of documents. */
  readonly documents: string;
}

/** The proofs by document that the user may need before they can withdraw money. */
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
