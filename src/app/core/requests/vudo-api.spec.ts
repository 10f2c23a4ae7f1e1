import { HttpTestingController } from '@angular/common/http/testing';
import { TestBed } from '@angular/core/testing';
import type { Observable } from 'rxjs';
import { beforeEach, describe, expect, it, vi } from 'vitest';
import { describeRequest, setUpSession } from '../../../testing/session-fixture';
import { HttpCancelService } from '../session/http-cancel-service';
import { requireField, nullIfNoContent } from './response-operators';
import { pathOf } from './path-of';
import { RestApi } from './rest-api';
import { VudoApi } from './vudo-api';

const FORM = 'application/x-www-form-urlencoded';
const TEXT = 'a+b &č=/@';

describe('VudoApi', () => {
  let api: VudoApi;

  beforeEach(() => {
    setUpSession();
    api = TestBed.inject(VudoApi);
  });

  it.each<[string, () => Observable<unknown>]>([
    ['GET /a.json', () => api.get('/a.json', { left: null, out: undefined })],
    [
      'GET /a.json?q=a%2Bb%20%26%C4%8D%3D%2F%40&empty=&no=false',
      () => api.get('/a.json', { q: TEXT, empty: '', no: false }),
    ],
    ['GET /a.json?ids=7&ids=8', () => api.getText('/a.json', { ids: [7, 8] })],
    ['GET /a/..%2Fb%3Fc%23d/e.json', () => api.get(pathOf`/a/${'../b?c#d'}/e.json`)],
    ['GET /a/%252E%252E/e.json', () => api.get(pathOf`/a/${'..'}/e.json`)],
    ['POST /a.json?q=1 {"b":[1]}', () => api.post('/a.json', { b: [1] }, { q: 1 })],
    ['PUT /a.json text', () => api.put('/a.json', 'text')],
    ['GET /restapi/a.json', () => TestBed.inject(RestApi).get('/a.json')],
  ])('sends %s', (expected, request) => expect(describeRequest(request())).toBe(expected));

  it.each([
    [undefined, `${FORM}; charset=UTF-8`, 'k%40=a%2Bb%20%26%C4%8D%3D%2F%40'],
    ['uri', FORM, 'k%40=a%2Bb%20%26%C4%8D%3D%2F%40'],
    ['standard', FORM, 'k@=a%2Bb%20%26%C4%8D=/@'],
  ] as const)('encodes a form with the encoding %s', (form, type, body) => {
    api.postForm('/a.json', { 'k@': TEXT, left: null }, { form }).subscribe();
    const { request } = TestBed.inject(HttpTestingController).expectOne(() => true);
    expect([request.headers.get('Content-Type'), request.serializeBody()]).toEqual([type, body]);
  });

  it.each([
    [undefined, 30000],
    [60000, 60000],
    [null, undefined],
  ])('with the timeout %s, sends the request with %s', (timeout, expected) => {
    api.get('/a.json', {}, { timeout }).subscribe();
    const { request } = TestBed.inject(HttpTestingController).expectOne(() => true);
    expect(request.timeout).toBe(expected);
  });

  type Operator = (request: Observable<object>) => Observable<object | null>;
  const unchanged: Operator = (request) => request;

  it.each<[string, Operator, object | null, unknown]>([
    ['fails if the response is null', unchanged, null, 'failed'],
    ['accepts null with nullIfNoContent', nullIfNoContent, null, null],
    ['fails if the required field is missing', requireField('amount'), {}, 'failed'],
    ['accepts a response with the required field', requireField('amount'), { amount: 0 }, { amount: 0 }],
  ])('%s', (_, operator, body, expected) => {
    const outcome = vi.fn();
    operator(api.get('/a.json')).subscribe({ next: outcome, error: () => outcome('failed') });
    TestBed.inject(HttpTestingController)
      .expectOne(() => true)
      .flush(body);
    expect(outcome.mock.calls).toEqual([[expected]]);
  });

  it('fails if a login cancels the request, even with nullIfNoContent', () => {
    const failed = vi.fn();
    api.get('/a.json').pipe(nullIfNoContent).subscribe({ error: failed });
    TestBed.inject(HttpCancelService).cancelPendingRequests();
    expect(failed).toHaveBeenCalledOnce();
  });
});
