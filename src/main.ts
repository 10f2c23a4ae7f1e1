import { bootstrapApplication } from '@angular/platform-browser';
import { environment } from './app/core/settings/environment';
import { appConfig } from './app/startup/app-config';
import { inTurn } from './app/core/start/in-turn';
import { Root } from './app/startup/root/root';
import { mendWebStores } from './app/startup/web-stores';

mendWebStores(window);
// Removes debug output. Warnings and errors are still logged in production.
if (environment.production) console.log = () => undefined;

inTurn(() => void bootstrapApplication(Root, appConfig).catch((error) => console.log(error)));
