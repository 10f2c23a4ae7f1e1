/*
 * Tests which country is preselected, and what the picker emits after a choice, a cancelled
 * dialog, a late location or a failed request. `open` sets up the services and the edition,
 * creates the component and waits until it has loaded. The tests then click the real buttons and
 * compare the codes collected in `picked`.
 */
import { type ComponentFixture, TestBed } from '@angular/core/testing';
import { provideTranslateService } from '@ngx-translate/core';
import { type Observable, Subject, of, tap, throwError } from 'rxjs';
import { beforeEach, describe, expect, it, vi } from 'vitest';
import { UserDetailsService } from '../../../account/user/user-details-service';
import { UserService } from '../../../account/user/user-service';
import { LoginService } from '../../../core/session/login-service';
import { AppSettings } from '../../../core/settings/app-settings';
import { CountryChoice } from '../../country-choice';
import { CountryPicker } from './country-picker';

describe('CountryPicker', () => {
  const logout = vi.fn();
  // Passes the form on unchanged and calls the mock when it is null, so the tests can count the
  // logouts.
  const logoutIfNull = (form: Observable<object | null>) => form.pipe(tap((value) => value ?? logout()));
  const choose = vi.fn();
  const getListOfCountries = vi.fn();
  const getGeoIPData = vi.fn();
  let picker: ComponentFixture<CountryPicker>;
  let picked: string[];

  beforeEach(() => {
    vi.clearAllMocks();
    // By default the location is unknown, so a test that needs one must provide it.
    getGeoIPData.mockReturnValue(of(null));
    getListOfCountries.mockReturnValue(of({ RS: 'Srbija', ME: 'Crna Gora', MK: 'Makedonija' }));
  });

  async function open(edition: string, form: object | null, place: object | null, top?: string) {
    // Without a place, the mock stays as it is, so a test can prepare its own location before it
    // calls `open`.
    if (place) getGeoIPData.mockReturnValue(of(place));
    TestBed.configureTestingModule({
      providers: [
        provideTranslateService(),
        { provide: UserDetailsService, useValue: { getListOfCountries, getGeoIPData } },
        { provide: UserService, useValue: { getUserDetailsForm: () => of(form) } },
        { provide: LoginService, useValue: { logoutIfNull } },
        { provide: CountryChoice, useValue: { choose } },
      ],
    });
    // The settings must be filled before the component is created, as it reads the edition in a
    // field initializer and starts to load in its constructor.
    const settings = TestBed.inject(AppSettings);
    settings.properties = { instanceCode: edition };
    settings.parameterValueMap = top ? { VUDO_TOP_COUNTRIES: { value: top, level: 'ROOT' } } : {};
    picker = TestBed.createComponent(CountryPicker);
    picked = [];
    picker.componentInstance.countryPicked.subscribe((code) => picked.push(code));
    await picker.whenStable();
  }
  const button = (name: string) =>
    (picker.nativeElement as HTMLElement).querySelector<HTMLButtonElement>(name)!;

  // The rows follow the order of precedence: the country of the edition, the one in the form, the
  // location, and the first of the top countries. For example, "RS#ME" gives RS if nothing else is
  // known. A code that isn't in the list, such as XX, can't be submitted.
  it.each([
    ['kormk', { country: 'RS' }, { countryCode: 'ME' }, 'RS', 'MK'],
    ['korrs', { country: 'ME' }, { countryCode: 'RS' }, 'MK', 'ME'],
    ['korrs', {}, { countryCode: 'MK' }, 'RS', 'MK'],
    ['korrs', {}, null, 'RS#ME', 'RS'],
    ['korrs', {}, null, undefined, undefined],
    ['korrs', { country: 'XX' }, null, 'RS', undefined],
  ])(
    'in %s, with the form %j, the location %j and the top countries %s, preselects the right country',
    async (edition, form, place, top, code) => {
      await open(edition, form, place, top);
      expect(button('.next').disabled).toBe(!code);
      // A disabled button ignores the click, so nothing is emitted if no country was preselected.
      button('.next').click();
      expect(picked).toEqual(code ? [code] : []);
      expect(button('.country').disabled).toBe(edition === 'kormk');
    },
  );

  it('emits the country that the user chooses', async () => {
    await open('korrs', { country: 'RS' }, null);
    // The first dialog is cancelled and must leave RS in place. The second one returns ME, which
    // replaces it.
    choose.mockResolvedValueOnce(null).mockResolvedValue({ code: 'ME', name: 'Crna Gora' });
    for (const code of ['RS', 'ME']) {
      button('.country').click();
      await picker.whenStable();
      button('.next').click();
      expect(picked.at(-1)).toBe(code);
    }
  });

  it('keeps the chosen country if the location arrives later', async () => {
    // The subject holds the location back until the user has chosen a country.
    const place = new Subject<object>();
    getGeoIPData.mockReturnValueOnce(place);
    await open('korrs', {}, null);
    choose.mockResolvedValue({ code: 'ME', name: 'Crna Gora' });
    button('.country').click();
    await picker.whenStable();
    // ME is already chosen here, so the guess RS must not replace it.
    place.next({ countryCode: 'RS' });
    place.complete();
    await picker.whenStable();
    button('.next').click();
    expect(picked).toEqual(['ME']);
  });

  it('can load the countries again after an error, and logs out if there is no user', async () => {
    // Only the first request fails. The form isn't requested after that, so there is no logout
    // yet, although the form is null.
    getListOfCountries.mockReturnValueOnce(throwError(() => new Error('down')));
    await open('korrs', null, null);
    expect(logout).not.toHaveBeenCalled();
    // The retry gets the countries and goes on to the null form, which causes the logout.
    button('qz-empty-state button').click();
    await picker.whenStable();
    expect(logout).toHaveBeenCalledTimes(1);
  });
});
