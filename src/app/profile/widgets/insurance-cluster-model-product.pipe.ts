import { Pipe, type PipeTransform } from '@angular/core';
import { resolveInsuranceClusterModelProductTranslation } from '../public/insurance-text-resolvers';

@Pipe({ name: 'insuranceClusterModelProduct' })
export class InsuranceClusterModelProductPipe implements PipeTransform {
  readonly transform = resolveInsuranceClusterModelProductTranslation;
}
