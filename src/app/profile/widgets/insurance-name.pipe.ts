import { Pipe, type PipeTransform } from '@angular/core';
import { getInsurerDisplayName } from '../public/insurer-registry';

@Pipe({ name: 'insuranceName' })
export class InsuranceNamePipe implements PipeTransform {
  readonly transform = getInsurerDisplayName;
}
