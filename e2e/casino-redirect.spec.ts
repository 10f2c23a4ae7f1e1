import { openLoggedIn } from './payment-helpers.ts';
import { expect, test } from './platform-fixture.ts';

test.use({ edition: 'korba' });

test("forwards a link for a third-party casino with the user's session, but not again when going back", async ({
  page,
  platform,
}) => {
  await openLoggedIn(page, platform, '/ba/pocetna');
  // A link must not be able to set another session.
  await page.goto('/ba/pocetna?casinoRedirect=true&action=game-7%26sessionId%3Dx');
  await expect(page).toHaveURL(
    /\?deviceType=mobile&v=2&locale=sr&action=game-7%26sessionId%3Dx&sessionId=[\w-]{8,}&userUuid=[\w-]{8,}$/,
  );
  await page.goBack();
  await expect(page).toHaveURL('/ba/pocetna');
});
