import { bootstrapApplication } from '@angular/platform-browser';
import { environment } from './app/core/settings/environment';
import { appConfig } from './app/startup/app-config';
import { fetchAhead } from './app/core/start/client-parts';
import { registerLocales } from './app/startup/locales';
import { addMoreIcons } from './app/startup/more-icons';
import { Root } from './app/startup/root/root';
import { mendWebStores } from './app/startup/web-stores';

Object.assign(window, { fetchAhead });
mendWebStores(window);
registerLocales();
// Warnings and errors still print in production.
if (environment.production) console.log = () => undefined;

// The bar on top of every page travels while the platform answers the first questions.
import('./app/chrome/nav-top/nav-top').catch(() => undefined);
addMoreIcons();

bootstrapApplication(Root, appConfig).catch((error) => console.log(error));
