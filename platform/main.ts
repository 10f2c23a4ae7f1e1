import { parseArgs } from 'node:util';
import type { EditionCode } from './editions/edition.ts';
import { createPlatform } from './create-platform.ts';
import { enterFirstTickets } from './tickets/first-tickets.ts';
import { enterFirstTransactions } from './transactions/first-transactions.ts';

const { values } = parseArgs({
  options: {
    port: { type: 'string', default: process.env['PORT'] ?? '4300' },
    // The printed address, if another server is in front of this one.
    address: { type: 'string' },
    edition: { type: 'string', default: process.env['EDITION'] ?? 'korrs' },
    showcase: { type: 'boolean', default: process.env['SHOWCASE'] === 'true' },
    client: { type: 'string', default: 'dist/client/browser' },
    // Starts without any played tickets. Used by the browser tests, and takes half the time.
    unplayed: { type: 'boolean', default: false },
    // 300 matches have 60,000 odds, of which 1,000 change every second.
    'live-matches': { type: 'string', default: process.env['LIVE_MATCHES'] ?? '60' },
  },
});

// The time zone of all editions. Days, opening hours and limits are in the platform's time.
process.env['TZ'] = 'Europe/Belgrade';
const { server, platform } = createPlatform({
  edition: values.edition as EditionCode,
  showcase: values.showcase,
  client: values.client,
  liveMatches: Number(values['live-matches']),
});
if (!values.unplayed) {
  enterFirstTickets(platform);
  enterFirstTransactions(platform);
}
server.listen(Number(values.port), () => {
  const [account] = platform.accounts.all();
  console.log(`
  ${platform.edition.name} is open at  ${values.address ?? `http://localhost:${values.port}`}
  Log in as                            ${account!.username}  with the password  ${account!.password}
`);
});
