import { bootstrapApplication } from '@angular/platform-browser';
import { environment } from './app/core/settings/environment';
import { appConfig } from './app/startup/app-config';
import { enqueueTask } from './app/core/start/task-queue';
import { Root } from './app/startup/root/root';
import { replaceBlockedStorage } from './app/startup/storage-fallback';

replaceBlockedStorage(window);
// Removes debug output. Warnings and errors are still logged in production.
if (environment.production) console.log = () => undefined;

enqueueTask(() => void bootstrapApplication(Root, appConfig).catch((error) => console.log(error)));
