import { Pipe, type PipeTransform } from '@angular/core';
import { resolveClusterTexts } from '../public/insurance-text-resolvers';

@Pipe({ name: 'insuranceCluster' })
export class InsuranceClusterPipe implements PipeTransform {
  readonly transform = resolveClusterTexts;
}
