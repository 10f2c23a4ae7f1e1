import type { Routes } from '@angular/router';
import { BlockedAccessPage } from './blocked-access-page';

export const BlockedAccessPageModule: Routes = [{ path: '', component: BlockedAccessPage }];
