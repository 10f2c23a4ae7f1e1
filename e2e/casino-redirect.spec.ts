import { arrive } from './payment-road.ts';
import { expect, test } from './platform-fixture.ts';

test.use({ edition: 'korba' });

test('a link that is meant for an outside casino leads a player on with his session, and not again on the way back', async ({
  page,
  platform,
}) => {
  await arrive(page, platform, '/ba/pocetna');
  // Whoever wrote the link has no say in whose session it is.
  await page.goto('/ba/pocetna?casinoRedirect=true&action=game-7%26sessionId%3Dx');
  await expect(page).toHaveURL(
    /\?deviceType=mobile&v=2&locale=sr&action=game-7%26sessionId%3Dx&sessionId=[\w-]{8,}&userUuid=[\w-]{8,}$/,
  );
  await page.goBack();
  await expect(page).toHaveURL('/ba/pocetna');
});
