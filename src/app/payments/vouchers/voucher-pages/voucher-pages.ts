import { Component, type Type } from '@angular/core';
import type { Routes } from '@angular/router';
import { VoucherForm } from '../voucher-form/voucher-form';
import { VOUCHERS, type VoucherKind } from '../vouchers';

/** One page for each kind of voucher. They differ only in their element names, which operators' skins use. */
@Component({
  selector: 'qz-activate-voucher-page',
  imports: [VoucherForm],
  template: '<qz-activate-voucher />',
})
class ActivateVoucherPage {}

@Component({
  selector: 'qz-activate-xbon-voucher-page',
  imports: [VoucherForm],
  template: '<qz-activate-xbon-voucher />',
})
class ActivateXbonVoucherPage {}

@Component({
  selector: 'qz-activate-kliker-voucher-page',
  imports: [VoucherForm],
  template: '<qz-activate-kliker-voucher />',
})
class ActivateKlikerVoucherPage {}

@Component({
  selector: 'qz-aircash-a-bon-page',
  imports: [VoucherForm],
  template: '<qz-aircash-a-bon />',
})
class AircashABonPage {}

const pageOf = (component: Type<unknown>, voucher: VoucherKind): Routes => [
  { path: '', component, data: { voucher } },
];

export const ActivateVoucherPageModule = pageOf(ActivateVoucherPage, VOUCHERS.pin);

export const ActivateXbonVoucherPageModule = pageOf(ActivateXbonVoucherPage, VOUCHERS.xbon);

export const ActivateKlikerVoucherPageModule = pageOf(ActivateKlikerVoucherPage, VOUCHERS.kliker);

export const AircashABonPageModule = pageOf(AircashABonPage, VOUCHERS.aBon);
