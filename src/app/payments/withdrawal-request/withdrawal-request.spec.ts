import { signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import type { Observable } from 'rxjs';
import { expect, it } from 'vitest';
import { describeRequest, setUpSession } from '../../../testing/session-fixture';
import { ActiveWithdrawal } from '../active-withdrawal';
import { WithdrawalRequestCard } from './withdrawal-request';

it.each([
  ['T', 'POST /ackrila/external/cancel/request.json?locationId=D&transactionId=T'],
  [null, 'POST /ackrila/external/cancel/request.json?locationId=D&transactionId=w'],
  ['', 'GET /profile/withdrawalCancel.json'],
])('cancels a payout at a cash point with the transaction %j: %s', (transactionId, expected) => {
  let sent = '';
  const active = {
    request: signal({ uuid: 'w', amount: 500, depositAccount: 'ACKRILA' }),
    cashPoint: signal({ id: 'D' }),
    send: async (_: string, request: Observable<unknown>) => void (sent = describeRequest(request)),
  };
  TestBed.configureTestingModule({ providers: [{ provide: ActiveWithdrawal, useValue: active }] });
  setUpSession();
  const fixture = TestBed.createComponent(WithdrawalRequestCard);
  fixture.componentRef.setInput('header', 'profile.depozitron_withdrawal');
  fixture.componentRef.setInput('cancelsAll', true);
  fixture.componentRef.setInput('transactionId', transactionId);
  fixture.detectChanges();
  fixture.nativeElement.querySelector('button').click();
  expect(sent).toBe(expected);
});
