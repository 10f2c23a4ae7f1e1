import assert from 'node:assert/strict';
import { test } from 'node:test';
import { startTestPlatform } from '../testing/start-test-platform.ts';

const { platform, ask, steer } = startTestPlatform();

test('unblocks a user after they have answered the questions, unless there was a reset', async ({ mock }) => {
  const send = mock.method(platform.notifications, 'send');
  for (const isReset of [true, false]) {
    const { data } = await ask('aml', '/aml/getUserConsentWithTemplate.json');
    const { userConsentId: id, consentTemplateId: templateId } = data;
    mock.timers.enable({ apis: ['setTimeout'] });
    await ask('aml', '/aml/sendConsent.json', JSON.stringify({ id, templateId, consentData: 'Salary' }));
    if (isReset) await steer('reset');
    mock.timers.tick(1500);
    mock.timers.reset();
    assert.equal(platform.accounts.byUsername('aml')!.info['amlBlocked'], isReset);
    assert.equal(send.mock.callCount(), isReset ? 0 : 1);
  }
});
