import type { Platform } from '../../platform/platform.ts';

/** Another player, who sends and receives money by a transfer code. */
export class Friend {
  private readonly address: string;
  private readonly platform: Platform;

  constructor(address: string, platform: Platform) {
    this.address = address;
    this.platform = platform;
  }

  async createTransferCode(amount: number): Promise<string> {
    return (await this.request(`/profile/transfer/${amount}.json`)).vudoResponse.message;
  }

  async redeemTransferCode(tan: string): Promise<void> {
    const captcha = this.platform.captcha.issue('registration');
    await this.request('/profile/transfer/confirm.html', new URLSearchParams({ tan, captcha }));
  }

  /** Returns the password that Ana's phone wallet shows. */
  async readPassword(): Promise<string> {
    const response = await fetch(`${this.address}/steering/mpay/ana/password`, {
      method: 'POST',
      body: '{}',
    });
    return (await response.json()).password;
  }

  private async request(path: string, body?: URLSearchParams) {
    const { sessions, accounts } = this.platform;
    const { token } = sessions.open(accounts.byUsername('boris')!, false);
    const init = { headers: { 'x-auth-token': token }, ...(body && { method: 'POST', body }) };
    return (await fetch(`${this.address}/vudo${path}`, init)).json();
  }
}
